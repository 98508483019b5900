// Events: ordered listeners, and tasks that wait for the next raise.
#pragma once

#include "engine/runtime/Callback.h"
#include "engine/runtime/Task.h"

#include <tuple>

namespace Engine {

// What can be done with an event whatever its arguments.
class EventBase {
public:
    EventBase() = default;
    EventBase(const EventBase&) = delete;
    EventBase& operator=(const EventBase&) = delete;
    // Cancels the tasks that wait for it.
    ~EventBase();

    // A listener without parameters; the event's arguments don't matter.
    template <class T, class M>
    Callback<void()> AddBaseListener(T* target, M method) {
        const Callback<void()> listener(target, method);
        Add(listener, false);
        return listener;
    }
    template <class T, class M>
    void RemoveBaseListener(T* target, M method) {
        RequireComparable<M>();
        Remove(Callback<void()>(target, method));
    }
    void RemoveListeners(const Trackable* target);

protected:
    // A lambda that is written once more equals the first one only when its captures are compared as plain bytes.
    template <class M>
    static constexpr void RequireComparable() {
        static_assert(std::is_member_function_pointer_v<M> || CallbackBase::CanBeWrittenAgain<M>,
                      "These captures can't be compared: keep what AddListener returned, and remove that.");
    }

    void Add(const CallbackBase& listener, bool isOnce);
    void Remove(const CallbackBase& listener);
    void Raise(void* const* arguments, bool isIsolated);

    bool IsHeard() const { return listeners; }

private:
    friend class EventWait;
    struct Listeners;
    class Raising;

    template <class Condition>
    void RemoveWhere(const Condition& condition);
    void Join(class EventWait& wait);
    static void RunIsolated(Listeners& list, size_t index, void* const* arguments);
    static void ResumeWaits(Listeners& list, void* const* arguments);

    Listeners* listeners = nullptr; // none until somebody listens
};

class EventWait : public Wait {
public:
    explicit EventWait(EventBase& event) : event(event) {}
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> body) {
        Suspend(body);
        event.Join(*this);
    }

protected:
    friend class EventBase;
    EventBase& event;
    void* const* arguments = nullptr; // of the raise that resumes it
};

// co_await event.Next() gives nothing, the argument, or a tuple of the arguments.
template <class... A>
class NextRaise : public EventWait {
public:
    using EventWait::EventWait;
    auto await_resume() const {
        EventWait::await_resume();
        return Values(std::index_sequence_for<A...>());
    }

private:
    template <size_t... I>
    auto Values(std::index_sequence<I...>) const {
        if constexpr (sizeof...(A) == 1)
            return (*static_cast<std::decay_t<A>*>(arguments[I]), ...);
        else if constexpr (sizeof...(A) > 1)
            return std::tuple<std::decay_t<A>...>(*static_cast<std::decay_t<A>*>(arguments[I])...);
    }
};

// Raised by calling it. Walks the listeners present at the start and skips those that left or died since. Listeners
// may remove themselves and others, raise again, destroy their own object or the event. All see the same values.
template <class... A>
class Event : public EventBase {
public:
    using Listener = Callback<void(A...)>;

    void AddListener(const Listener& listener) { Add(listener, false); }
    template <class T, class M>
    Listener AddListener(T* target, M method) {
        const Listener listener(target, method);
        Add(listener, false);
        return listener;
    }
    // Adds it, then calls it at once with the current values.
    template <class T, class M, class First, class... Others>
    Listener AddListener(T* target, M method, First&& first, Others&&... others) {
        const Listener listener = AddListener(target, method);
        listener(std::forward<First>(first), std::forward<Others>(others)...);
        return listener;
    }
    // Runs once, logs its failure, then goes.
    template <class T, class M>
    Listener AddListenerOnce(T* target, M method) {
        const Listener listener(target, method);
        Add(listener, true);
        return listener;
    }
    // Removes every match; there may be none.
    void RemoveListener(const Listener& listener) { Remove(listener); }
    template <class T, class M>
    void RemoveListener(T* target, M method) {
        RequireComparable<M>();
        Remove(Listener(target, method));
    }

    // A listener's exception reaches the caller and ends the raise.
    void operator()(const A&... arguments) { RaiseCopies(false, arguments...); }
    // A listener's exception is logged and the next one runs.
    void RaiseIsolated(const A&... arguments) { RaiseCopies(true, arguments...); }

    NextRaise<A...> Next() { return NextRaise<A...>(*this); }

private:
    void RaiseCopies(bool isIsolated, const A&... arguments) {
        if (!IsHeard())
            return;
        const std::tuple<A...> copies(arguments...);
        std::apply(
            [&](const auto&... copy) {
                void* const pointers[] = {const_cast<void*>(static_cast<const void*>(&copy))..., nullptr};
                Raise(pointers, isIsolated);
            },
            copies);
    }
};

} // namespace Engine
