/*
 * Drives values over time: in two phases of a frame the running list is gone through and each
 * tween is taken to its time, which calls `begin` once and then `apply` with an eased share.
 * Handle and list share one State, so dropping the handle stops nothing. A sequence is a State
 * whose items are calls or other States; a tween put into one leaves the list, and the sequence
 * moves it from then on. Ending raises `over`, which Finish waits for, and the next step clears
 * the tween from the list.
 */
#include "engine/scene/Tween.h"

#include "engine/runtime/Program.h"
#include "engine/runtime/Random.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <ranges>
#include <stdexcept>

namespace Engine {

struct Tween::State {
    // A tween or a call within a sequence.
    struct Item {
        double at;
        std::shared_ptr<State> tween;
        Callback<void()> call;
        // For a tween: it has reached its end, so moving forward skips it. For a call: whether the
        // time of the sequence stands at or past it.
        bool isDone = false;
    };

    // Both pointers are only compared, never followed. Whether target and owner still live is
    // asked of the tokens.
    const Trackable* target;
    const Trackable* owner = nullptr;
    CancellationToken targetLife, ownerLife;
    std::function<void()> begin;
    std::function<void(float)> apply;
    std::function<float(float)> ease = [](float t) { return Evaluate(Ease::OutQuad, t); };
    Events events;
    Event<> over; // for those who wait, raised even when the target died

    double seconds = 0, delay = 0;
    int loops = 1;
    Loop loop = Loop::Restart;
    Clock clock = Clock::Scaled;
    bool isLate = false, isInSequence = false, hasBegun = false, isOver = false;
    double start = -1; // on its clock; below 0 before its first step

    bool isSequence = false;
    std::vector<Item> items; // by time
    double lastAppended = 0; // what is joined begins there
    int itemsLoop = 0;       // where the items stand
    double itemsTime = 0;

    bool IsOf(const Trackable* other) const { return target == other || owner == other; }
    bool IsAlive() const { return !isOver && !targetLife.IsCancelled() && !ownerLife.IsCancelled(); }
    double Total() const { return loops < 0 ? std::numeric_limits<double>::infinity() : seconds * loops; }

    // Takes it to a time since its begin.
    void Seek(double time) {
        // The start value is read at the first seek and kept: later loops and rewinds begin from
        // the same one.
        if (!std::exchange(hasBegun, true) && begin)
            begin();
        time = std::min(time, Total());
        // With 3 loops of 2 seconds, second 6 would count as the start of loop 3. It is held at
        // loop 2, so that 2 seconds lie within it and the share is 1, not 0.
        int number = seconds > 0 ? int(time / seconds) : loops - 1;
        if (loops >= 0 && number >= loops)
            number = std::max(loops - 1, 0);
        const double inLoop = time - number * seconds;
        // Odd loops run backwards: second 3 of loops of 2 seconds is 1 second into loop 1,
        // mirrored to 2 - 1 = 1. An even number of loops thus ends at the start value.
        const bool isBackwards = loop == Loop::BackAndForth && number % 2 == 1;
        const double at = isBackwards ? seconds - inLoop : inLoop;
        // A sequence gives its items plain time; its own ease plays no part. A tween of no length
        // takes the share 1 at once.
        if (isSequence)
            SeekItems(number, at);
        else
            apply(ease(seconds > 0 ? float(at / seconds) : 1.0f));
        events.step();
    }

    // A long frame can jump over whole loops. Each one is first played to its end, so that none of
    // its calls is lost, and a restarting sequence is rewound before the next.
    void SeekItems(int number, double at) {
        for (; itemsLoop < number && IsAlive(); itemsLoop++) {
            const bool wasBackwards = loop == Loop::BackAndForth && itemsLoop % 2 == 1;
            MoveItems(wasBackwards ? 0 : seconds);
            if (loop == Loop::Restart)
                Rewind();
        }
        MoveItems(at);
    }

    // Calls may end the sequence or add to it.
    void MoveItems(double to) {
        const bool isForward = to >= itemsTime;
        itemsTime = to;
        // Backwards the items are taken from last to first, so that of two tweens on one value the
        // earlier one writes last.
        for (size_t i = 0; i < items.size() && IsAlive(); i++) {
            const size_t index = isForward ? i : items.size() - 1 - i;
            const bool isReached = items[index].at <= to;
            if (const std::shared_ptr<State> tween = items[index].tween) {
                // Forwards, a finished tween is left alone, or it would write its end value over
                // that of a later one. Backwards, whatever has begun must follow, if only back to
                // its start.
                if (isForward ? !isReached || items[index].isDone : !tween->hasBegun)
                    continue;
                const double time = to - items[index].at;
                items[index].isDone = time >= tween->delay + tween->Total();
                tween->SeekInside(time - tween->delay);
            } else if (items[index].isDone != isReached) {
                items[index].isDone = isReached;
                const Callback<void()> call = items[index].call;
                call();
            }
        }
    }
    // A time below 0 is still within the delay: nothing happens before the tween has begun, but
    // one that has begun goes back to its start. Reaching the end raises `complete` without ending
    // the tween, so that the next loop can play it again.
    void SeekInside(double time) {
        if (!IsAlive() || (time < 0 && !hasBegun))
            return;
        Seek(std::max(time, 0.0));
        if (time >= Total())
            events.complete();
    }
    void Rewind() {
        // From last to first: after 0 to 1 and then 1 to 2 on the same value, this sets 1 and then
        // 0. The other way round it would be left at 1.
        for (Item& item : items | std::views::reverse) {
            if (item.tween && item.tween->hasBegun && item.tween->IsAlive())
                item.tween->Seek(0);
            item.isDone = false;
        }
        itemsTime = 0;
    }

    // Takes effect once; a listener that ends the tween again does nothing. `over` comes even for
    // a dead target, so that waiting tasks go on. The items of a sequence end last and without
    // `complete`, which they raised when they reached their ends.
    void End(bool isComplete) {
        if (std::exchange(isOver, true))
            return;
        if (isComplete)
            events.complete();
        if (!targetLife.IsCancelled() && !ownerLife.IsCancelled())
            events.end();
        over();
        for (size_t i = 0; i < items.size(); i++)
            if (const std::shared_ptr<State> tween = items[i].tween)
                tween->End(false);
    }
    void Complete() {
        if (isOver)
            return;
        // An endless tween has no last value to seek, and a dead target must not be written to:
        // both just end.
        const bool canComplete = IsAlive() && std::isfinite(Total());
        if (canComplete)
            Seek(Total());
        End(canComplete);
    }
};

// The tweens that run.
class Tweens : public Trackable {
public:
    using State = Tween::State;

    static Tweens& Current() { return Program::Part<Tweens>(); }
    Tweens() {
        FrameLoop::Current().On(Phase::Tween).AddListener(this, [this] { Step(false); });
        FrameLoop::Current().On(Phase::Late).AddListener(this, [this] { Step(true); });
    }
    ~Tweens() {
        // Lets those go on who still wait in Finish.
        for (const auto& tween : running)
            tween->over();
    }

    std::vector<std::shared_ptr<State>> running;

    // Calls back for every tween of that target or owner, those in sequences too.
    template <class F>
    void ForEachOf(const Trackable* of, F call) {
        // A match isn't searched further: what is done to a sequence reaches its items through it.
        // Otherwise the items are looked through, as they may have other targets.
        const auto visit = [&](const auto& self, const std::shared_ptr<State>& tween) -> void {
            if (tween->isOver)
                return;
            if (tween->IsOf(of))
                return call(*tween);
            for (size_t i = 0; i < tween->items.size(); i++)
                if (const std::shared_ptr<State> item = tween->items[i].tween)
                    self(self, item);
        };
        // Walks a copy, since listeners may start tweens and so change the list. Those in a
        // sequence are met through it, not twice.
        for (const std::shared_ptr<State>& tween : std::vector(running))
            if (!tween->isInSequence)
                visit(visit, tween);
    }

private:
    void Step(bool isLate) {
        // Those made meanwhile begin with the next phase.
        const size_t count = running.size();
        // Holds its own pointer to each tween, because a new one may move the list's storage
        // during the step.
        for (size_t i = 0; i < count; i++)
            if (const std::shared_ptr<State> tween = running[i]; tween->isLate == isLate && !tween->isInSequence)
                Advance(*tween);
        std::erase_if(running, [](const auto& tween) { return tween->isOver || tween->isInSequence; });
    }

    static void Advance(State& tween) {
        if (!tween.IsAlive())
            return tween.End(false);
        const double now = FrameLoop::Current().Now(tween.clock);
        // The clock starts with the first step, not when the tween is made, and the delay counts
        // from there.
        if (tween.start < 0)
            tween.start = now;
        const double time = now - tween.start - tween.delay;
        if (time < 0)
            return;
        try {
            tween.Seek(time);
            if (time >= tween.Total())
                tween.End(true);
        } catch (const std::exception& failure) {
            // A failure stops this tween alone. Neither `complete` nor `end` is raised, but
            // waiting tasks go on.
            Log::Exception(failure, "A tween ended early");
            tween.isOver = true;
            tween.over();
        }
    }
};

Tween::Tween(const Trackable& target, double seconds, std::function<void()> begin, std::function<void(float)> apply)
    : state(std::make_shared<State>()) {
    // Written this way round, the test turns away NaN too.
    if (!(seconds >= 0))
        throw std::invalid_argument("A tween can't last less than no time.");
    state->target = &target;
    state->targetLife = target.Lifetime();
    state->seconds = seconds;
    state->begin = std::move(begin);
    state->apply = std::move(apply);
    Tweens::Current().running.push_back(state);
}

Tween Tween::Move(SceneObject& object, Vector3 localPosition, double seconds) {
    return To(&object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, localPosition, seconds);
}
Tween Tween::Scale(SceneObject& object, Vector3 localScale, double seconds) {
    return To(&object, &SceneObject::LocalScale, &SceneObject::SetLocalScale, localScale, seconds);
}
Tween Tween::Turn(SceneObject& object, Quaternion localRotation, double seconds) {
    return To(&object, &SceneObject::LocalRotation, &SceneObject::SetLocalRotation, localRotation, seconds);
}

// At least two: 10 vibrations a second give 5 in half a second, and 2 rather than 1 in a tenth.
int Tween::CountSwings(double seconds, int vibrations) {
    return std::max(2, int(std::lround(vibrations * seconds)));
}

Vector2 Tween::RandomDirection(Vector2 strength) {
    return {strength.x * Random::Range(-1.0f, 1.0f), strength.y * Random::Range(-1.0f, 1.0f)};
}
Vector3 Tween::RandomDirection(Vector3 strength) {
    const Vector2 flat = RandomDirection(Vector2{strength.x, strength.y});
    return {flat.x, flat.y, strength.z * Random::Range(-1.0f, 1.0f)};
}

// Half waves of equal length, each a little lower than the one before.
float Tween::Swing(float t, double seconds, int vibrations, float elasticity) {
    // Exactly 0 at the end, where the sine would leave a rounding error. With 5 waves, t = 0.3 is
    // the middle of wave 1: height 0.8, to the other side, so -0.8 at elasticity 1.
    if (t >= 1)
        return 0;
    const int waves = CountSwings(seconds, vibrations);
    const float at = t * float(waves);
    const int wave = std::min(int(at), waves - 1);
    const float height = 1 - float(wave) / float(waves);
    return std::sin((at - float(wave)) * Pi) * height * (wave % 2 == 1 ? -elasticity : 1);
}

Tween Tween::Sequence(Trackable* target) {
    Tween sequence(*target, 0, {}, {});
    sequence.state->isSequence = true;
    return sequence;
}

Tween& Tween::Insert(double at, std::shared_ptr<State> tween, const Callback<void()>& call) {
    if (!state || !state->isSequence)
        throw std::logic_error("Only a sequence takes up other tweens: make one with Tween::Sequence.");
    auto& items = state->items;
    // Behind those of the same time, so that equals keep the order in which they were added.
    const auto place = std::ranges::upper_bound(items, at, {}, &State::Item::at);
    items.insert(place, {at, std::move(tween), call});
    return *this;
}

Tween& Tween::Insert(double at, const Tween& tween) {
    if (!tween.state)
        return *this;
    if (tween.state->loops < 0)
        throw std::invalid_argument("A tween that never ends can't be part of a sequence.");
    Insert(at, tween.state, {});
    // Only after the insertion, which throws if this is no sequence: the tween then keeps running
    // by itself.
    tween.state->isInSequence = true;
    state->lastAppended = at;
    // Inserted at 1 with a delay of 0.5 and two loops of 2 seconds, it stretches the sequence to
    // 5.5. Delay and loops are read now; changing them later doesn't change this length.
    state->seconds = std::max(state->seconds, at + tween.state->delay + tween.state->Total());
    return *this;
}
Tween& Tween::Append(const Tween& tween) {
    return Insert(state ? state->seconds : 0, tween);
}
Tween& Tween::Join(const Tween& tween) {
    return Insert(state ? state->lastAppended : 0, tween);
}
Tween& Tween::AppendInterval(double seconds) {
    // A tween joined next starts with the interval; one appended next starts after it.
    state->lastAppended = state->seconds;
    state->seconds += seconds;
    return *this;
}

Tween& Tween::SetEase(Ease ease) {
    return SetEase([ease](float t) { return Evaluate(ease, t); });
}
Tween& Tween::SetEase(std::function<float(float)> curve) {
    if (state)
        state->ease = std::move(curve);
    return *this;
}
Tween& Tween::SetDelay(double seconds) {
    if (state)
        state->delay = seconds;
    return *this;
}
Tween& Tween::SetLoops(int count, Loop loop) {
    if (state) {
        state->loops = count;
        state->loop = loop;
    }
    return *this;
}
Tween& Tween::SetUnscaled() {
    if (state)
        state->clock = Clock::Unscaled;
    return *this;
}
Tween& Tween::SetLate() {
    if (state)
        state->isLate = true;
    return *this;
}
Tween& Tween::SetOwner(const Trackable* owner) {
    if (state) {
        state->owner = owner;
        state->ownerLife = owner ? owner->Lifetime() : CancellationToken();
    }
    return *this;
}
Tween& Tween::Listen(Event<> Events::*event, const Callback<void()>& listener) {
    if (state)
        (state->events.*event).AddListener(listener);
    return *this;
}

bool Tween::IsRunning() const {
    return state && state->IsAlive();
}
double Tween::Length() const {
    return state ? state->Total() : 0;
}
void Tween::Kill() const {
    if (state)
        state->End(false);
}
void Tween::Complete() const {
    if (state)
        state->Complete();
}

Task<> Tween::Finish() const {
    // While it waits, this copy keeps the state alive, so the handle may go. One that is already
    // over isn't waited for, as `over` won't come again.
    const std::shared_ptr<State> kept = state;
    if (kept && !kept->isOver)
        co_await kept->over.Next();
}

void Tween::KillAll(const Trackable* of) {
    Tweens::Current().ForEachOf(of, [](State& tween) { tween.End(false); });
}
void Tween::CompleteAll(const Trackable* of) {
    Tweens::Current().ForEachOf(of, [](State& tween) { tween.Complete(); });
}
bool Tween::IsAnyRunning(const Trackable* of) {
    bool isRunning = false;
    Tweens::Current().ForEachOf(of, [&](const State& tween) { isRunning |= tween.IsAlive(); });
    return isRunning;
}

} // namespace Engine
