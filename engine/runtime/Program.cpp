#include "engine/runtime/Program.h"

#include "engine/runtime/Quitting.h"

#include <algorithm>
#include <chrono>
#include <malloc.h>
#include <stdexcept>

namespace Engine {

// Memory that was needed once is kept: giving it back to the system and asking for it again costs more than the work
// that is done in it (a save of 10,000 values: 6 ms instead of 1).
static void KeepMemory() {
    constexpr int Kept = 64 << 20, LargestKept = 16 << 20;
    mallopt(M_TRIM_THRESHOLD, Kept);
    mallopt(M_MMAP_THRESHOLD, LargestKept);
}

static int64_t SystemDate() {
    using namespace std::chrono;
    constexpr int64_t YearOneToUnixEpoch = 62'135'596'800;
    const auto sinceEpoch = system_clock::now().time_since_epoch();
    return YearOneToUnixEpoch * 10'000'000 + duration_cast<nanoseconds>(sinceEpoch).count() / 100;
}

Program::Registration::Registration(Program& program) {
    if (current)
        throw std::logic_error("A program runs already: end it before the next one starts.");
    current = &program;
}

Program::Program(ProgramOptions given)
    : options(std::move(given)), loop(options.startDate ? options.startDate : SystemDate()) {
    KeepMemory();
    Part<Quitting>();
}

Program::~Program() {
    loop.End();
    while (!order.empty()) {
        std::shared_ptr<void> last = std::move(order.back());
        order.pop_back();
        void* const part = last.get();
        last.reset(); // whoever asks for the part from within its own destructor still finds it
        std::replace(parts.begin(), parts.end(), part, static_cast<void*>(nullptr));
    }
}

Program& Program::Current() {
    if (!current)
        throw std::logic_error("No program runs: make an Engine::Program first.");
    return *current;
}

size_t Program::NextPartIndex() {
    static size_t next = 0;
    return next++;
}

void* Program::Keep(size_t index, std::shared_ptr<void> part) {
    if (index >= parts.size())
        parts.resize(index + 1);
    parts[index] = part.get();
    order.push_back(std::move(part));
    return parts[index];
}

} // namespace Engine
