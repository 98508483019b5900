#include "Core/Messenger/Handlers.h"

#include "engine/runtime/Class.h"
#include "engine/runtime/Log.h"

namespace Core {

void LogHandlerFailure(const std::exception& failure, const char* doing, const std::type_info& message) {
    using Engine::Class;
    const std::string words =
        "Exception " + Class::NameOf(typeid(failure)) + " occured while " + doing + " " + Class::NameOf(message);
    Engine::Log::Error(words);
    Engine::Log::Exception(failure, words);
}

} // namespace Core
