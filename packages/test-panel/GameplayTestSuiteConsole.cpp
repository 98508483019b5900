/*
 * Listens to the engine's log, keeps a bounded list of messages and passes each one on to its own
 * listeners. Errors also get a readable trace of the calls that led to them.
 */
#include "packages/test-panel/GameplayTestSuiteConsole.h"

#include "engine/device/Device.h"
#include "engine/runtime/Program.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

namespace Korvane::TestingGameplay::Tools {

// The functions that led here, without the log's own.
static std::string StackTrace() {
    // Of a deeper stack only the 48 innermost frames are seen.
    void* frames[48];
    const int count = backtrace(frames, int(std::size(frames)));
    std::string trace;
    for (int i = 0; i < count; i++) {
        Dl_info info{};
        if (!dladdr(frames[i], &info) || !info.dli_sname)
            continue;
        int status = 0;
        // The demangled name is allocated with malloc, hence std::free. On failure the status
        // isn't 0, the pointer is null and the raw symbol is used.
        const std::unique_ptr<char, decltype(&std::free)> name(
            abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, &status), std::free);
        const std::string readable = status == 0 ? name.get() : info.dli_sname;
        // Without parameters. Names with a return type come from templates, which only pass calls on.
        const std::string function = readable.substr(0, readable.find_first_of("(<"));
        // Frames run from the inside out, so reaching the log drops all that was called beneath
        // it. Frames OnHandlerLog, Engine::Log::Error, Game::Load leave only Game::Load.
        if (function.starts_with("Engine::Log::"))
            trace.clear();
        else if (function.find(' ') == function.npos)
            trace += function + "\n";
    }
    return trace;
}

GameplayTestSuiteConsole::GameplayTestSuiteConsole() {
    Engine::Log::OnMessage().AddListener(this, &GameplayTestSuiteConsole::OnHandlerLog);
}

void GameplayTestSuiteConsole::OnHandlerLog(const Engine::LogEntry& entry) {
    // Makes room before the push, so the list never grows beyond MostMessages.
    if (logMessages.size() == MostMessages)
        logMessages.erase(logMessages.begin());
    const bool isError = entry.level >= Engine::LogLevel::Error;
    logMessages.push_back({entry.text, isError ? StackTrace() : "", entry.level});
    // Listeners get a copy: one that logs something itself leads back into this method, which may
    // move or erase the entries.
    OnNewLogReceived(LogMessage(logMessages.back()));
}

void GameplayTestSuiteConsole::CopyLogsToClipboard() const {
    std::string all;
    for (const LogMessage& each : logMessages)
        all += each.Whole();
    Engine::Program::Part<Engine::Device>().SetClipboard(std::move(all));
}

} // namespace Korvane::TestingGameplay::Tools
