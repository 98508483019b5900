/*
 * Begins a log text with its source's class and name, and writes it out on destruction.
 */
#include "Core/Utils/BatchLog.h"

#include "engine/runtime/Asset.h"

namespace Core {

BatchLog::BatchLog(const Engine::Asset& source)
    : log(Engine::Class::ShortNameOf(typeid(source)) + "[" + source.Name() + "]: ") {}

BatchLog::~BatchLog() {
    if (!log.empty())
        Engine::Log::Write(type, log);
}

} // namespace Core
