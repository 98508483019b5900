#include "Core/Utils/BatchLog.h"

#include "engine/runtime/Asset.h"

namespace Core {

BatchLog::BatchLog(const Engine::Asset& source) {
    const std::string type = Engine::Class::NameOf(typeid(source));
    log = type.substr(type.rfind('.') + 1) + "[" + source.Name() + "]: ";
}

BatchLog::~BatchLog() {
    if (!log.empty())
        Engine::Log::Write(type, log);
}

} // namespace Core
