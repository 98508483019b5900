// Tweens: values that glide to where they should be.
//
//     Tween::To(group, &CanvasGroup::alpha, 1.0f, 0.25).SetEase(Ease::InOutSine);
//     Tween::To(object, &SceneObject::LocalScale, &SceneObject::SetLocalScale, {1, 1, 1}, 0.4)
//         .SetDelay(0.1).OnComplete(this, &Badge::OnShown);
//
// A tween begins with the next tween phase, after its delay, from the value that it finds then. It goes silently when
// its target dies. Nobody needs to keep it.
#pragma once

#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Geometry.h"
#include "engine/scene/Easing.h"

#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

namespace Engine {

class SceneObject;

enum class Loop { Restart, BackAndForth };

class Tween {
public:
    static constexpr int Endless = -1;

    // None: it runs no more, and everything below does nothing.
    Tween() = default;

    // Calls back with a share that glides from 0 to 1.
    template <class T>
    static Tween Run(T* target, double seconds, std::function<void(float)> apply) {
        return Tween(*target, seconds, {}, std::move(apply));
    }
    // Leads a value from what it is when the tween begins to an end: a data member, or a getter with its setter.
    template <class T, class Owner, class V>
    static Tween To(T* target, V Owner::*member, const std::type_identity_t<V>& end, double seconds) {
        return Between<V>(
            target, [=] { return target->*member; }, [=](const V& value) { target->*member = value; },
            [end](const V& start, float t) { return Mix(start, end, t); }, seconds);
    }
    template <class T, class Get, class Set, class V = std::decay_t<std::invoke_result_t<Get, T*>>>
    static Tween To(T* target, Get get, Set set, const std::type_identity_t<V>& end, double seconds) {
        return Between<V>(
            target, [=] { return std::invoke(get, target); }, [=](const V& value) { std::invoke(set, target, value); },
            [end](const V& start, float t) { return Mix(start, end, t); }, seconds);
    }
    // Adds to a value, whatever else moves it meanwhile.
    template <class T, class Get, class Set, class V = std::decay_t<std::invoke_result_t<Get, T*>>>
    static Tween By(T* target, Get get, Set set, const std::type_identity_t<V>& difference, double seconds) {
        const auto done = std::make_shared<V>();
        return Run(target, seconds, [=](float t) {
            const V now = difference * t;
            std::invoke(set, target, std::invoke(get, target) + (now - *done));
            *done = now;
        });
    }
    // Pushes a value away and lets it swing to and fro, less and less, until it rests where it was. `elasticity` is how
    // far it swings to the other side, as a share of the push.
    template <class T, class Get, class Set, class V = std::decay_t<std::invoke_result_t<Get, T*>>>
    static Tween Punch(T* target, Get get, Set set, const std::type_identity_t<V>& push, double seconds,
                       int vibrations = 10, float elasticity = 1) {
        return Between<V>(
                   target, [=] { return std::invoke(get, target); },
                   [=](const V& value) { std::invoke(set, target, value); },
                   [=](const V& start, float t) { return start + push * Swing(t, seconds, vibrations, elasticity); },
                   seconds)
            .SetEase(Ease::Linear);
    }

    // The same, each time in a direction of its own.
    template <class T, class Get, class Set, class V = std::decay_t<std::invoke_result_t<Get, T*>>>
    static Tween Shake(T* target, Get get, Set set, const std::type_identity_t<V>& strength, double seconds,
                       int vibrations = 10) {
        std::vector<V> directions(size_t(CountSwings(seconds, vibrations)) + 1);
        for (V& direction : directions)
            direction = RandomDirection(strength);
        return Between<V>(
                   target, [=] { return std::invoke(get, target); },
                   [=](const V& value) { std::invoke(set, target, value); },
                   [=](const V& start, float t) {
                       const V& direction = directions[size_t(t * float(directions.size() - 1))];
                       return start + direction * Swing(t, seconds, vibrations, 1);
                   },
                   seconds)
            .SetEase(Ease::Linear);
    }

    static Tween Move(SceneObject& object, Vector3 localPosition, double seconds);
    static Tween Scale(SceneObject& object, Vector3 localScale, double seconds);
    // The shortest way.
    static Tween Turn(SceneObject& object, Quaternion localRotation, double seconds);

    // Several tweens as one, which belongs to the target. Each of them still ends with its own.
    static Tween Sequence(Trackable* target);
    // After everything so far; together with the last one appended; at that second.
    Tween& Append(const Tween& tween);
    Tween& Join(const Tween& tween);
    Tween& Insert(double at, const Tween& tween);
    Tween& AppendInterval(double seconds);
    template <class T, class M>
    Tween& AppendCall(T* listener, M method) {
        return InsertCall(Length(), listener, method);
    }
    template <class T, class M>
    Tween& InsertCall(double at, T* listener, M method) {
        return Insert(at, nullptr, {listener, method});
    }

    // Quadratic out, unless something else is said.
    Tween& SetEase(Ease ease);
    Tween& SetEase(std::function<float(float)> curve);
    Tween& SetDelay(double seconds);
    Tween& SetLoops(int count, Loop loop = Loop::Restart);
    // On real time, so that it runs while the game is paused.
    Tween& SetUnscaled();
    // After the late callbacks of the frame, so that it has the last word.
    Tween& SetLate();
    // It is found, stopped and ended by this owner too.
    Tween& SetOwner(const Trackable* owner);

    // After each step; when it has reached its end; when it is over in either way, but not when its target died.
    template <class T, class M>
    Tween& OnStep(T* listener, M method) {
        return Listen(&Events::step, {listener, method});
    }
    template <class T, class M>
    Tween& OnComplete(T* listener, M method) {
        return Listen(&Events::complete, {listener, method});
    }
    template <class T, class M>
    Tween& OnEnd(T* listener, M method) {
        return Listen(&Events::end, {listener, method});
    }

    bool IsRunning() const;
    // In seconds with all loops, without the delay; infinite when it never ends by itself.
    double Length() const;
    // Leaves the value where it is.
    void Kill() const;
    // Takes the value to its end at once. One that never ends just stops.
    void Complete() const;
    // Waits until it is over, however it ends.
    Task<> Finish() const;

    // All tweens of that target or owner.
    static void KillAll(const Trackable* of);
    static void CompleteAll(const Trackable* of);
    static bool IsAnyRunning(const Trackable* of);

private:
    friend class Tweens;
    struct State;
    struct Events {
        Event<> step, complete, end;
    };

    template <class V, class T>
    static Tween Between(T* target, std::function<V()> get, std::function<void(const V&)> set,
                         std::function<V(const V&, float)> at, double seconds) {
        const auto start = std::make_shared<V>();
        return Tween(
            *target, seconds, [=] { *start = get(); }, [=](float t) { set(at(*start, t)); });
    }
    static int CountSwings(double seconds, int vibrations);
    static Vector2 RandomDirection(Vector2 strength);
    static Vector3 RandomDirection(Vector3 strength);
    static float Swing(float t, double seconds, int vibrations, float elasticity);

    Tween(const Trackable& target, double seconds, std::function<void()> begin, std::function<void(float)> apply);
    Tween& Insert(double at, std::shared_ptr<State> tween, const Callback<void()>& call);
    Tween& Listen(Event<> Events::*event, const Callback<void()>& listener);

    std::shared_ptr<State> state;
};

} // namespace Engine
