// What the program tells its developers: kept, shown to subscribers, and written to the error output.
#pragma once

#include "engine/runtime/Event.h"

#include <exception>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

enum class LogLevel { Info, Warning, Error, Exception };

struct LogEntry {
    LogLevel level;
    std::string text;
};

class Log {
public:
    static void Info(std::string_view text) { Write(LogLevel::Info, text); }
    static void Warning(std::string_view text) { Write(LogLevel::Warning, text); }
    static void Error(std::string_view text) { Write(LogLevel::Error, text); }
    static void Write(LogLevel level, std::string_view text);
    // Writes "context: what went wrong".
    static void Exception(const std::exception& exception, std::string_view context);
    static void Exception(const std::exception_ptr& exception, std::string_view context);

    // Raised with every entry.
    static Event<LogEntry>& OnMessage();
    // The latest entries of the running program, oldest first.
    static const std::vector<LogEntry>& Entries();
    static void Clear();

private:
    Event<LogEntry> onMessage;
    std::vector<LogEntry> entries;
    bool isWriting = false;
    friend class Program;
};

} // namespace Engine
