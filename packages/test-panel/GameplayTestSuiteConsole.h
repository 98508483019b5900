// Collects what is logged from its construction on. Of a long life it keeps the latest messages.
#pragma once

#include "engine/runtime/Log.h"

#include <string>
#include <vector>

namespace Korvane::TestingGameplay::Tools {

struct LogMessage {
    std::string message;
    std::string stackTrace; // who logged it, from the inside out; only errors tell
    Engine::LogLevel type = Engine::LogLevel::Info;

    bool IsError() const { return type >= Engine::LogLevel::Error; }
    std::string Whole() const { return message + " " + stackTrace; }
};

class GameplayTestSuiteConsole : public Engine::Trackable {
public:
    static constexpr size_t MostMessages = 500;

    GameplayTestSuiteConsole();

    Engine::Event<LogMessage> OnNewLogReceived;
    const std::vector<LogMessage>& LogMessages() const { return logMessages; }
    void ClearLogs() { logMessages.clear(); }
    void CopyLogsToClipboard() const;

private:
    void OnHandlerLog(const Engine::LogEntry& entry);

    std::vector<LogMessage> logMessages;
};

} // namespace Korvane::TestingGameplay::Tools
