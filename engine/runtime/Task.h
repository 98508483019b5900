// Tasks: coroutines that run at once to their first wait and are continued by events and by the frame loop.
//
// A coroutine that is a method of a Trackable, or whose first parameter refers to one, ends with that object; one that
// takes a CancellationToken obeys it.
// A waiting body unwinds inside the cancelling call, innermost first, by a Cancelled out of its co_await; a running
// body ends at its next wait. Failures that nobody awaits are logged, cancellations never.
//
// A co_await begins a statement, or stands right after "=" or "co_return".
#pragma once

#include "engine/runtime/TaskState.h"

#include <cstddef>
#include <optional>
#include <type_traits>
#include <vector>

namespace Engine {

template <class T>
class TaskResult final : public TaskState {
public:
    std::optional<T> value;
};
template <>
class TaskResult<void> final : public TaskState {};

template <class T>
class Task;

// Waits for the end of a task. Kept tasks lend their result, others give it away.
template <class T, bool Kept>
class TaskWait : public Wait {
public:
    explicit TaskWait(TaskResult<T>& state, bool isShielded = false) : state(&state), isShielded(isShielded) {
        state.Share();
    }
    TaskWait(const TaskWait& other) : TaskWait(*other.state, other.isShielded) {}
    ~TaskWait() { state->Release(); }

    bool await_ready() const { return state->IsDone(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> body) {
        Suspend(body);
        state->waiters.Append(*this);
        if (!isShielded)
            task->awaited = state;
    }
    std::conditional_t<Kept && !std::is_void_v<T>, std::add_lvalue_reference_t<const T>, T> await_resume() const {
        if (task)
            task->ThrowIfCancelled();
        state->CheckResult();
        if constexpr (!std::is_void_v<T>) {
            if constexpr (Kept)
                return *state->value;
            else
                return std::move(*state->value);
        }
    }

private:
    TaskResult<T>* state;
    bool isShielded;
};

template <class T>
class TaskPromiseBase;

template <class T>
class TaskPromise : public TaskPromiseBase<T> {
public:
    TaskPromise() = default;
    // Sees the coroutine's parameters; the first one of a method is its object.
    template <class First, class... Others>
    explicit TaskPromise(First& first, Others&... others) {
        static_assert(IsToken<First> + (IsToken<Others> + ... + 0) <= 1, "A task obeys one CancellationToken.");
        if constexpr (std::is_convertible_v<const volatile std::remove_reference_t<First>*, const volatile Trackable*>)
            this->State().ObeyOwner(first);
        Bind(first);
        (Bind(others), ...);
    }

    Task<T> get_return_object();
    std::suspend_never initial_suspend() const { return {}; }
    std::suspend_never final_suspend() const noexcept {
        this->State().Finish();
        return {};
    }
    void unhandled_exception() const { this->State().Fail(); }

    template <class Awaitable>
    Awaitable&& await_transform(Awaitable&& awaitable) const {
        this->State().ThrowIfCancelled();
        return static_cast<Awaitable&&>(awaitable);
    }
    template <class U>
    TaskWait<U, false> await_transform(Task<U>&& task) const;
    template <class U>
    TaskWait<U, true> await_transform(Task<U>& task) const;

private:
    template <class A>
    static constexpr bool IsToken = std::is_same_v<std::remove_cvref_t<A>, CancellationToken>;
    template <class A>
    void Bind(A& argument) {
        if constexpr (IsToken<A>)
            this->State().ObeyToken(argument);
    }
};

// The state stands in front of the coroutine's frame: one piece of memory for both.
template <class T>
class TaskPromiseStorage {
public:
    TaskResult<T>& State() const {
        auto& promise = const_cast<TaskPromise<T>&>(static_cast<const TaskPromise<T>&>(*this));
        return StateOf(std::coroutine_handle<TaskPromise<T>>::from_promise(promise).address());
    }
    static void* operator new(size_t size) {
        auto* const block = static_cast<std::byte*>(::operator new(Offset + size));
        new (block) TaskResult<T>;
        return block + Offset;
    }
    static void operator delete(void* frame) { StateOf(frame).Release(); }

private:
    static constexpr size_t Offset = (sizeof(TaskResult<T>) + 15) / 16 * 16;
    static TaskResult<T>& StateOf(void* frame) {
        return *reinterpret_cast<TaskResult<T>*>(static_cast<std::byte*>(frame) - Offset);
    }
};

template <class T>
class TaskPromiseBase : public TaskPromiseStorage<T> {
public:
    template <class V = T>
    void return_value(V&& value) {
        this->State().value.emplace(std::forward<V>(value));
    }
};
template <>
class TaskPromiseBase<void> : public TaskPromiseStorage<void> {
public:
    void return_void() const {}
};

// A running or finished task: await it, keep it, or Forget it. It is cancelled when it is dropped while it runs.
template <class T = void>
class [[nodiscard]] Task {
public:
    using promise_type = TaskPromise<T>;

    Task() = default;
    explicit Task(TaskResult<T>& state) : state(&state) { state.Share(); }
    Task(Task&& other) noexcept : state(std::exchange(other.state, nullptr)) {}
    Task& operator=(Task&& other) noexcept {
        Task previous(std::move(*this));
        state = std::exchange(other.state, nullptr);
        return *this;
    }
    ~Task() {
        if (!state)
            return;
        if (!state->IsDone())
            state->Cancel();
        state->Release();
    }

    // True for an empty task too.
    bool IsDone() const { return !state || state->IsDone(); }
    void Cancel() {
        if (state)
            state->Cancel();
    }
    // Lets it run on without an owner.
    void Forget() {
        if (state)
            std::exchange(state, nullptr)->Release();
    }
    // co_await task.Shielded(): cancelling the one who waits leaves this task alone.
    TaskWait<T, true> Shielded() & { return TaskWait<T, true>(State(), true); }
    TaskWait<T, false> Shielded() && {
        TaskWait<T, false> wait(State(), true);
        Forget();
        return wait;
    }

private:
    friend class TaskGroup;
    template <class U>
    friend class TaskPromise;
    TaskResult<T>& State() const;

    TaskResult<T>* state = nullptr;
};

[[noreturn]] void RefuseEmptyTask();

template <class T>
TaskResult<T>& Task<T>::State() const {
    if (!state)
        RefuseEmptyTask();
    return *state;
}

template <class T>
Task<T> TaskPromise<T>::get_return_object() {
    return Task<T>(this->State());
}
template <class T>
template <class U>
TaskWait<U, false> TaskPromise<T>::await_transform(Task<U>&& task) const {
    this->State().ThrowIfCancelled();
    return TaskWait<U, false>(task.State());
}
template <class T>
template <class U>
TaskWait<U, true> TaskPromise<T>::await_transform(Task<U>& task) const {
    this->State().ThrowIfCancelled();
    return TaskWait<U, true>(task.State());
}

// Waits for all of them. When one fails or is cancelled, this ends in the same way at once and cancels the others.
Task<> WhenAll(std::vector<Task<>> tasks);
// Waits for the first to end, gives its index and cancels the others.
Task<size_t> WhenAny(std::vector<Task<>> tasks);

// A wait of any kind as a task.
template <class W>
Task<> AsTask(W wait) {
    co_await std::move(wait);
}
inline Task<> AsTask(Task<> task) {
    return task;
}

template <class... W>
std::vector<Task<>> AsTasks(W&&... waits) {
    std::vector<Task<>> tasks;
    tasks.reserve(sizeof...(waits));
    (tasks.push_back(AsTask(std::forward<W>(waits))), ...);
    return tasks;
}
template <class First, class Second, class... Others>
Task<> WhenAll(First&& first, Second&& second, Others&&... others) {
    return WhenAll(AsTasks(std::forward<First>(first), std::forward<Second>(second), std::forward<Others>(others)...));
}
template <class First, class Second, class... Others>
Task<size_t> WhenAny(First&& first, Second&& second, Others&&... others) {
    return WhenAny(AsTasks(std::forward<First>(first), std::forward<Second>(second), std::forward<Others>(others)...));
}

} // namespace Engine
