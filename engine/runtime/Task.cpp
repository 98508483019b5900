/*
 * Carries a task's shared state through cancelling, failing, finishing and being freed, and builds
 * WhenAll and WhenAny on it. A waiting body goes on through Resume, and its wait then throws
 * Cancelled if the task was cancelled meanwhile. WhenAll and WhenAny look for ended tasks, then
 * suspend in a TaskGroup until another one ends, and look again.
 */
#include "engine/runtime/Task.h"

#include "engine/runtime/Log.h"

#include <cxxabi.h>
#include <stdexcept>

namespace Engine {

TaskState::TaskState()
    : owner(*this,
            [](LifetimeWatcher& self, bool isObjectGone) {
                if (isObjectGone)
                    Log::Error(
                        "An object died while its tasks were running. Make it with Make, by a scope or by a scene.");
                static_cast<Watcher&>(self).task.Cancel();
            }),
      token(*this, [](LifetimeWatcher& self, bool) { static_cast<Watcher&>(self).task.Cancel(); }) {}

TaskState::~TaskState() {
    if (failure && !isFailureSeen)
        Log::Exception(failure, "A task that nobody awaits failed");
}

void TaskState::Destroy() {
    // The state begins the block that also held the coroutine's frame, so the destructor is called
    // by hand and the whole block freed.
    this->~TaskState();
    ::operator delete(this);
}

void TaskState::Cancel() {
    if (done || cancelled)
        return;
    cancelled = true;
    if (awaited) {
        awaited->Cancel(); // its end resumes this one
    } else if (body) {
        // The wait leaves its chain first, or its event would resume the body a second time.
        wait->Unlink();
        Resume();
    }
}

void TaskState::Fail() {
    // Asking for the type is much cheaper than catching once more.
    if (*abi::__cxa_current_exception_type() == typeid(Cancelled))
        endedByCancel = true;
    else
        failure = std::current_exception();
}

void TaskState::Finish() {
    done = true;
    owner.Unlink();
    token.Unlink();
    // Resume unlinks the waiter and runs its body, which may change the chain, so each round
    // starts from the front.
    while (Link* waiter = waiters.First())
        static_cast<Wait*>(waiter)->Resume();
}

void TaskState::ThrowFailure() {
    if (endedByCancel)
        throw Cancelled();
    // Keeps the destructor from logging a failure that was delivered.
    isFailureSeen = true;
    std::rethrow_exception(failure);
}

void RefuseEmptyTask() {
    throw std::logic_error("An empty task can't be awaited: it was forgotten, moved away or never started.");
}

// Resumes when the next of the running tasks ends.
class TaskGroup : public Wait {
public:
    explicit TaskGroup(const std::vector<Task<>>& tasks) : tasks(tasks) {}

    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> body) {
        Suspend(body);
        // Chains refer to the members by address, so the vector has its full size before one
        // joins.
        members = std::vector<Member>(tasks.size());
        for (size_t i = 0; i < tasks.size(); i++)
            if (!tasks[i].IsDone())
                members[i].Join(*task, body, tasks[i].State());
        // Each Join set wait to its own member; this puts the group back.
        task->wait = this;
    }
    void await_resume() {
        members.clear();
        Wait::await_resume();
    }

private:
    struct Member : Wait {
        void Join(TaskState& waiting, std::coroutine_handle<> body, TaskState& member) {
            Suspend(waiting, body);
            member.waiters.Append(*this);
        }
    };
    const std::vector<Task<>>& tasks;
    std::vector<Member> members;
};

// Parameters live until the waiting task has gone on. The tasks are to end before that, so they become locals.
Task<> WhenAll(std::vector<Task<>> given) {
    std::vector<Task<>> tasks = std::move(given);
    while (true) {
        bool isRunning = false;
        for (Task<>& task : tasks) {
            // Awaiting an ended task lets its failure out: if task 1 of 3 failed, the throw leaves
            // the body, and dropping the list cancels those still running.
            if (task.IsDone())
                co_await task;
            else
                isRunning = true;
        }
        if (!isRunning)
            co_return;
        co_await TaskGroup(tasks);
    }
}

Task<size_t> WhenAny(std::vector<Task<>> given) {
    std::vector<Task<>> tasks = std::move(given);
    // Without tasks, nothing would ever resume the group below.
    if (tasks.empty())
        throw std::invalid_argument("WhenAny needs at least one task to wait for.");
    while (true) {
        // The lowest index wins: if tasks 1 and 2 have both ended, this gives 1.
        for (size_t i = 0; i < tasks.size(); i++) {
            if (!tasks[i].IsDone())
                continue;
            co_await tasks[i];
            co_return i;
        }
        co_await TaskGroup(tasks);
    }
}

} // namespace Engine
