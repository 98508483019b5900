/*
 * Sends warnings and worse to the error output, then keeps every entry in the running program and
 * raises it to subscribers. Without a program it stops after the error output. Both Exception
 * forms end in Write.
 */
#include "engine/runtime/Log.h"

#include "engine/runtime/Program.h"

#include <iostream>

namespace Engine {

static constexpr size_t MostEntries = 10000;

void Log::Write(LogLevel level, std::string_view text) {
    // Indexed by the level's value, so the order must match LogLevel.
    static constexpr const char* Names[] = {"", "Warning: ", "Error: ", "Exception: "};
    if (level > LogLevel::Info)
        std::cerr << Names[int(level)] << text << '\n';

    Program* const program = Program::Find();
    if (!program)
        return;
    Log& log = program->log;
    // Drops the older half at once: at 10000 entries 5000 go, so the costly move is rare.
    if (log.entries.size() >= MostEntries)
        log.entries.erase(log.entries.begin(), log.entries.begin() + MostEntries / 2);
    log.entries.push_back({level, std::string(text)});
    // A subscriber is logging: the entry is only stored, and the outer Write raises it.
    if (log.isWriting)
        return;
    log.isWriting = true;
    // With the new entry at index 4, first is 5. If subscribers log two more, end is fixed at 7
    // and entries 5 and 6 are raised. The size is checked again each time, since a subscriber may
    // call Clear.
    const size_t first = log.entries.size();
    log.onMessage.RaiseIsolated(log.entries.back());
    // What subscribers log meanwhile is told after. What they log about that isn't, or it would never end.
    for (size_t i = first, end = log.entries.size(); i < end && i < log.entries.size(); i++)
        log.onMessage.RaiseIsolated(log.entries[i]);
    log.isWriting = false;
}

void Log::Exception(const std::exception& exception, std::string_view context) {
    Write(LogLevel::Exception, std::string(context) + ": " + exception.what());
}

void Log::Exception(const std::exception_ptr& exception, std::string_view context) {
    // An exception_ptr can't be looked into, so it is thrown again to learn its type.
    try {
        std::rethrow_exception(exception);
    } catch (const std::exception& known) {
        Exception(known, context);
    } catch (...) {
        Write(LogLevel::Exception, std::string(context) + ": something that is no exception was thrown");
    }
}

Event<LogEntry>& Log::OnMessage() {
    return Program::Current().log.onMessage;
}

const std::vector<LogEntry>& Log::Entries() {
    return Program::Current().log.entries;
}

void Log::Clear() {
    Program::Current().log.entries.clear();
}

} // namespace Engine
