/*
 * Moves the clocks on by one frame at a time and runs the callbacks and waiting tasks of its
 * phases. A task that awaits a FrameWait is linked into its phase by Join, and RunPhase resumes it
 * when its frame and physics step have come. Delay and Until are loops over such waits. Objects
 * retired inside a frame are kept until its end, so code that still runs in that frame can't lose
 * them halfway.
 */
#include "engine/runtime/FrameLoop.h"

#include "engine/runtime/Program.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace Engine {

// Sums of frame times miss round numbers by far less than this.
static constexpr double Tolerance = 1e-6;

FrameLoop& FrameLoop::Current() {
    return Program::Current().Loop();
}

FrameLoop::FrameLoop(int64_t startDate) : startDate(startDate) {}

void FrameLoop::End() {
    // Set first, because a cancelled task may try to wait again: Join then cancels that wait too,
    // and the loop below comes to an end.
    isEnding = true;
    for (auto& phase : phases)
        while (Link* wait = phase.waits.First())
            static_cast<Wait*>(wait)->Cancel();
    DestroyDead();
}

void FrameLoop::Step(double frameSeconds) {
    if (isInFrame)
        throw std::logic_error("A frame can't be stepped from inside a frame: wait for the next one instead.");
    // Written as a negation so that NaN is refused as well.
    if (!(frameSeconds >= 0))
        throw std::invalid_argument("A frame can't last less than no time.");
    if (!(timeScale >= 0))
        throw std::logic_error("timeScale can't be less than 0: time doesn't run backwards.");
    isInFrame = true;
    frame++;
    unscaledDelta = frameSeconds;
    unscaled += unscaledDelta;
    // A stall of 2 s moves unscaled time by 2 s but scaled time by 1/3 s at normal speed, which
    // also limits the physics steps to be caught up.
    scaledDelta = std::min(frameSeconds, longestFrame) * timeScale;
    scaled += scaledDelta;

    RunPhase(Phase::Input);
    RunPhase(Phase::Start);
    // The step's time is multiplied out from a count, so its errors don't add up. Tolerance lets a
    // step come in its own frame when the sum falls just short.
    while (double(physicsSteps + 1) * PhysicsStep <= scaled + Tolerance) {
        physicsSteps++;
        RunPhase(Phase::Physics);
    }
    for (int phase = int(Phase::PreUpdate); phase < PhaseCount; phase++)
        RunPhase(Phase(phase));
    DestroyDead();
    isInFrame = false;
}

void FrameLoop::Run(double seconds, double frameSeconds) {
    if (!(frameSeconds > 0))
        throw std::invalid_argument("Time can't run in frames that last no time.");
    const double end = unscaled + seconds;
    // The last frame is shortened to fit: 0.05 s in frames of 0.02 s gives 0.02, 0.02 and 0.01.
    // Tolerance avoids one more frame for a rounding rest.
    while (end - unscaled > Tolerance)
        Step(std::min(end - unscaled, frameSeconds));
}

void FrameLoop::RunPhase(Phase phase) {
    PhaseState& state = phases[size_t(phase)];
    state.callbacks.RaiseIsolated();
    Chain present;
    // Emptied first, so that a task which waits for the same phase again is resumed the next time,
    // not over and over in this loop.
    present.TakeAll(state.waits);
    while (Link* link = present.First()) {
        auto& wait = *static_cast<FrameWait*>(link);
        if (wait.frame > frame || wait.physicsStep > physicsSteps)
            state.waits.Append(wait);
        else
            wait.Resume();
    }
}

void FrameLoop::DestroyDead() {
    // Destructors may let go of further objects.
    while (!dead.empty())
        for (const Dead& each : std::exchange(dead, {}))
            each.destroy(each.object);
}

double FrameLoop::Now(Clock clock) const {
    switch (clock) {
    case Clock::Scaled:
        return scaled;
    case Clock::Unscaled:
        return unscaled;
    default:
        return double(physicsSteps) * PhysicsStep;
    }
}

double FrameLoop::Delta(Clock clock) const {
    switch (clock) {
    case Clock::Scaled:
        return scaledDelta;
    case Clock::Unscaled:
        return unscaledDelta;
    default:
        return PhysicsStep;
    }
}

int64_t FrameLoop::Date() const {
    return startDate + std::llround(unscaled * 1e7);
}

// Outside a frame, or without a program, the object is destroyed at once.
void Retire(void* object, void (*destroy)(void*)) {
    Program* const program = Program::Find();
    if (program && program->Loop().isInFrame)
        program->Loop().dead.push_back({object, destroy});
    else
        destroy(object);
}

void FrameWait::Join() {
    FrameLoop& loop = FrameLoop::Current();
    loop.phases[size_t(phase)].waits.Append(*this);
    if (loop.isEnding)
        Cancel();
}

FrameWait NextStep() {
    // Inside a physics step the count already includes that step, so this waits for the one after
    // it.
    return {Phase::Physics, 0, FrameLoop::Current().physicsSteps + 1};
}

FrameWait NextFrame(Phase phase, int frames) {
    // Negative counts are taken as 0, which can still be met in the present frame.
    return {phase, FrameLoop::Current().Frame() + uint64_t(std::max(frames, 0)), 0};
}

Task<> Delay(double seconds, Clock clock, Phase phase) {
    const FrameLoop& loop = FrameLoop::Current();
    // Sixty frames of 1/60 s may add up to slightly less than 1 s; without Tolerance the delay
    // would last a frame longer. Even a delay of 0 waits for the phase once.
    const double end = loop.Now(clock) + seconds - Tolerance;
    do
        co_await Next(phase);
    while (loop.Now(clock) < end);
}

Task<> Until(std::function<bool()> condition, Phase phase) {
    do
        co_await Next(phase);
    while (!condition());
}

} // namespace Engine
