// Explains a result where it is returned: return DebugLog::Return(false, "{0} waits", name);
#pragma once

#include "engine/runtime/Format.h"
#include "engine/runtime/Log.h"

namespace Core::DebugLog {

template <class T, class... A>
T Return(T result, Engine::LogLevel level, std::string_view message, const A&... arguments) {
    Engine::Log::Write(level, Engine::Format(message, arguments...));
    return result;
}
template <class T, class... A>
T Return(T result, std::string_view message, const A&... arguments) {
    return Return(std::move(result), Engine::LogLevel::Info, message, arguments...);
}

} // namespace Core::DebugLog
