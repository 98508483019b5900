// The frame loop: the one clock and the one order in which everything happens.
//
// A frame is its phases in order. A phase is its callbacks, each isolated from the failures of the others, then the
// tasks that wait for it. Physics comes 0 to n times a frame, once for each 0.02 s of scaled time.
#pragma once

#include "engine/runtime/Event.h"

#include <array>
#include <functional>

namespace Engine {

enum class Phase { Input, Start, Physics, PreUpdate, Update, Tween, Late, Layout, Draw, EndOfFrame, Destroy };

enum class Clock {
    Scaled,   // the game's time: follows timeScale, stands still while that is 0, and is capped after a long stall
    Unscaled, // real time: shows every gap
    Physics,  // scaled time in whole physics steps
};

class FrameWait;

class FrameLoop {
public:
    static constexpr double PhysicsStep = 0.02;
    static constexpr int PhaseCount = int(Phase::Destroy) + 1;

    // The loop of the running program.
    static FrameLoop& Current();

    // The date is in UTC, in units of 100 ns since the first of January of year 1.
    explicit FrameLoop(int64_t startDate);
    FrameLoop(const FrameLoop&) = delete;
    FrameLoop& operator=(const FrameLoop&) = delete;
    // Cancels all tasks that still wait; from then on no task can wait for it.
    void End();

    void Step(double frameSeconds);
    // Steps through that much time in frames of the given length.
    void Run(double seconds, double frameSeconds = 1.0 / 60);

    // Speed of scaled time; 0 is a pause.
    double timeScale = 1;
    // The most that scaled time moves in one frame, before timeScale.
    double longestFrame = 1.0 / 3;

    Event<>& On(Phase phase) { return phases[size_t(phase)].callbacks; }
    double Now(Clock clock) const;
    double Delta(Clock clock) const;
    uint64_t Frame() const { return frame; }
    // The present moment in UTC, in units of 100 ns since the first of January of year 1. Moves with the real clock.
    int64_t Date() const;

private:
    friend class FrameWait;
    friend FrameWait NextStep();
    friend void Retire(void* object, void (*destroy)(void*));
    struct PhaseState {
        Event<> callbacks;
        Chain waits;
    };
    struct Dead {
        void* object;
        void (*destroy)(void*);
    };

    void RunPhase(Phase phase);
    void DestroyDead();

    std::array<PhaseState, PhaseCount> phases;
    std::vector<Dead> dead;
    double scaled = 0, unscaled = 0;
    double scaledDelta = 0, unscaledDelta = 0;
    uint64_t frame = 0, physicsSteps = 0;
    int64_t startDate;
    bool isInFrame = false;
    bool isEnding = false;
};

// Waits for a phase of the frame loop.
class FrameWait : public Wait {
public:
    FrameWait(Phase phase, uint64_t frame, uint64_t physicsStep)
        : phase(phase), frame(frame), physicsStep(physicsStep) {}
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> body) {
        Suspend(body);
        Join();
    }

private:
    friend class FrameLoop;
    void Join();

    Phase phase;
    uint64_t frame;       // not before this frame
    uint64_t physicsStep; // nor before this physics step
};

// The next time that phase comes, maybe in this frame.
inline FrameWait Next(Phase phase) {
    return {phase, 0, 0};
}
// The next physics step.
FrameWait NextStep();
// That phase some frames later.
FrameWait NextFrame(Phase phase = Phase::Update, int frames = 1);
Task<> Delay(double seconds, Clock clock = Clock::Scaled, Phase phase = Phase::Update);
// Waits until the condition holds. It is first tested when the phase comes next.
Task<> Until(std::function<bool()> condition, Phase phase = Phase::Update);

} // namespace Engine
