/*
 * Keeps an event's listeners in one list and calls them in order, then resumes the tasks that
 * wait. Raising and removing may nest in each other, so a counter of running walks guards the
 * list: while it is above zero, entries are only cleared or appended, and their indexes hold. The
 * last walk to end closes the gaps and drops the outgrown buffers, or deletes the list when the
 * event itself has gone.
 */
#include "engine/runtime/Event.h"

#include "engine/runtime/Log.h"

#include <algorithm>

namespace Engine {

struct EventBase::Listeners {
    struct Listener : CallbackBase {
        Listener(const CallbackBase& callback, bool isOnce) : CallbackBase(callback), isOnce(isOnce) {}
        bool isOnce;
    };

    std::vector<Listener> all;
    std::vector<std::vector<Listener>> outgrown; // a listener that is being called must not move
    Chain waits;
    int raises = 0;
    bool isUntidy = false; // there is something to do when the last raise ends
    bool isOrphan = false; // the event is gone

    void MakeRoom() {
        if (all.size() < all.capacity())
            return;
        if (raises == 0) {
            RemoveGaps();
            return;
        }
        // A running listener may be adding this one, so the full buffer is kept in outgrown and a
        // copy with double the room takes its place; raises find their entries again by index.
        std::vector<Listener> larger;
        larger.reserve(all.size() * 2);
        larger.assign(all.begin(), all.end());
        outgrown.push_back(std::exchange(all, std::move(larger)));
        isUntidy = true;
    }
    void RemoveGaps() {
        std::erase_if(all, [](const Listener& listener) { return !listener.IsAlive(); });
    }
    void Tidy() {
        if (isOrphan) {
            delete this;
            return;
        }
        isUntidy = false;
        RemoveGaps();
        outgrown.clear();
    }
};

// While one of these lives, listeners keep their places.
class EventBase::Raising {
public:
    explicit Raising(Listeners& list) : list(list) { list.raises++; }
    Raising(const Raising&) = delete;
    Raising& operator=(const Raising&) = delete;
    ~Raising() {
        if (--list.raises == 0 && list.isUntidy)
            list.Tidy();
    }

private:
    Listeners& list;
};

EventBase::~EventBase() {
    if (!listeners)
        return;
    // Taken off the event first. The guard then deletes the list at the end of this function, or
    // an outer raise does so when it ends.
    Listeners& list = *std::exchange(listeners, nullptr);
    const Raising raising(list);
    list.isUntidy = list.isOrphan = true;
    while (Link* wait = list.waits.First())
        static_cast<Wait*>(wait)->Cancel();
}

void EventBase::Add(const CallbackBase& listener, bool isOnce) {
    if (!listeners)
        listeners = new Listeners;
    listeners->MakeRoom();
    listeners->all.emplace_back(listener, isOnce);
}

void EventBase::Remove(const CallbackBase& listener) {
    RemoveWhere([&](const CallbackBase& each) { return each == listener; });
}

void EventBase::RemoveListeners(const Trackable* target) {
    RemoveWhere([&](const CallbackBase& each) { return each.IsOf(target); });
}

template <class Condition>
void EventBase::RemoveWhere(const Condition& condition) {
    if (!listeners)
        return;
    // The guard keeps the gaps open during the loop; when no raise is running, its end closes them
    // at once.
    const Raising raising(*listeners);
    for (CallbackBase& each : listeners->all) {
        if (!condition(each))
            continue;
        each.Clear();
        listeners->isUntidy = true;
    }
}

void EventBase::Join(EventWait& wait) {
    if (!listeners)
        listeners = new Listeners;
    listeners->waits.Append(wait);
}

void EventBase::Raise(void* const* arguments, bool isIsolated) {
    Listeners& list = *listeners;
    const Raising raising(list);
    // Fixed at the start, so listeners added during the raise wait for the next one.
    const size_t count = list.all.size();
    for (size_t i = 0; i < count && !list.isOrphan; i++) {
        const Listeners::Listener& listener = list.all[i];
        if (!listener.IsAlive())
            list.isUntidy = true;
        else if (isIsolated || listener.isOnce)
            RunIsolated(list, i, arguments);
        else
            listener.Invoke(arguments);
    }
    if (list.waits.First())
        ResumeWaits(list, arguments);
}

void EventBase::RunIsolated(Listeners& list, size_t index, void* const* arguments) {
    const Listeners::Listener& listener = list.all[index];
    const bool isOnce = listener.isOnce;
    try {
        listener.Invoke(arguments);
    } catch (...) {
        Log::Exception(std::current_exception(), "A listener failed");
    }
    if (!isOnce)
        return;
    // Looked up again, since the call may have moved the entries to a larger buffer.
    list.all[index].Clear();
    list.isUntidy = true;
}

void EventBase::ResumeWaits(Listeners& list, void* const* arguments) {
    Chain present;
    // Taken out first, so a task that waits again joins the next raise instead of this loop. The
    // event's destructor can't see this chain, so the tasks left in it are cancelled here once
    // isOrphan is set.
    present.TakeAll(list.waits);
    while (Link* link = present.First()) {
        auto& wait = *static_cast<EventWait*>(link);
        wait.arguments = arguments;
        if (list.isOrphan)
            wait.Cancel();
        else
            wait.Resume();
    }
}

} // namespace Engine
