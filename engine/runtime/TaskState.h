// What tasks are made of, whatever their results: the state of one, and the waits in which it can hang.
#pragma once

#include "engine/runtime/Lifetime.h"

#include <coroutine>
#include <exception>

namespace Engine {

// Thrown by the waits of a cancelled task. No std::exception, so that handlers of failures let it pass.
struct Cancelled {};

class Wait;

// What is known about a task whatever its result: kept in front of its coroutine, as long as anybody asks.
class TaskState {
public:
    TaskState();
    TaskState(const TaskState&) = delete;
    TaskState& operator=(const TaskState&) = delete;
    virtual ~TaskState();

    bool IsDone() const { return done; }
    void Cancel();
    void ThrowIfCancelled() const {
        if (cancelled)
            throw Cancelled();
    }
    void Share() { owners++; }
    void Release() {
        if (--owners == 0)
            Destroy();
    }

    // For the coroutine itself.
    void ObeyOwner(const Trackable& object) { object.Lifetime().Watch(owner); }
    void ObeyToken(const CancellationToken& lifetime) { lifetime.Watch(token); }
    void Fail();
    void Finish();
    // For those who await it: throws what ended the task early.
    void CheckResult() {
        if (endedByCancel || failure)
            ThrowFailure();
    }

private:
    friend class Wait;
    friend class TaskGroup;
    template <class T, bool Kept>
    friend class TaskWait;
    struct Watcher : LifetimeWatcher {
        Watcher(TaskState& task, OnEnd onEnd) : LifetimeWatcher(onEnd), task(task) {}
        TaskState& task;
    };

    void Resume() {
        awaited = nullptr;
        wait = nullptr;
        std::exchange(body, nullptr).resume();
    }
    void Destroy();
    [[noreturn]] void ThrowFailure();

    uint32_t owners = 1;
    bool done = false;
    bool cancelled = false;
    bool endedByCancel = false;
    bool isFailureSeen = false;
    std::coroutine_handle<> body; // while it waits
    Wait* wait = nullptr;
    TaskState* awaited = nullptr; // what is cancelled with this one
    Chain waiters;
    std::exception_ptr failure;
    Watcher owner;
    Watcher token;
};

// One suspended coroutine. Whatever resumes coroutines keeps a Chain of these.
class Wait : public Link {
public:
    bool await_ready() const { return false; }
    void await_resume() const { task->ThrowIfCancelled(); }
    void Resume() {
        Unlink();
        task->Resume();
    }
    void Cancel() {
        Unlink();
        task->Cancel();
    }

protected:
    template <class Promise>
    void Suspend(std::coroutine_handle<Promise> body) {
        Suspend(body.promise().State(), body);
    }
    void Suspend(TaskState& state, std::coroutine_handle<> body) {
        task = &state;
        task->body = body;
        task->wait = this;
    }

    TaskState* task = nullptr;
};

} // namespace Engine
