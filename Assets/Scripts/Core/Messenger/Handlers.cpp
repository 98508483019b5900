#include "Core/Messenger/Handlers.h"

#include "engine/runtime/Class.h"
#include "engine/runtime/Log.h"

namespace Core {

void LogHandlerFailure(const std::exception& failure, const char* doing, const std::type_info& message) {
    using Engine::Class;
    Engine::Log::Exception(failure, "Exception " + Class::NameOf(typeid(failure)) + " occured while " + doing + " " +
                                        Class::NameOf(message));
}

} // namespace Core
