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
    bool hasGaps = false;
    bool isOrphan = false;

    void MakeRoom() {
        if (all.size() < all.capacity())
            return;
        if (raises == 0) {
            RemoveGaps();
            return;
        }
        std::vector<Listener> larger;
        larger.reserve(all.size() * 2);
        larger.assign(all.begin(), all.end());
        outgrown.push_back(std::exchange(all, std::move(larger)));
    }
    void RemoveGaps() {
        std::erase_if(all, [](const Listener& listener) { return !listener.IsAlive(); });
        hasGaps = false;
    }
    void EndRaise() {
        if (--raises > 0)
            return;
        if (isOrphan) {
            delete this;
            return;
        }
        if (hasGaps)
            RemoveGaps();
        outgrown.clear();
    }
};

EventBase::~EventBase() {
    if (!listeners)
        return;
    Listeners* const list = std::exchange(listeners, nullptr);
    list->isOrphan = true;
    list->raises++;
    while (Link* wait = list->waits.First())
        static_cast<Wait*>(wait)->Cancel();
    list->EndRaise();
}

void EventBase::Add(const CallbackBase& listener, bool isOnce) {
    if (!listeners)
        listeners = new Listeners;
    listeners->MakeRoom();
    listeners->all.emplace_back(listener, isOnce);
}

void EventBase::Remove(const CallbackBase& listener) {
    if (!listeners)
        return;
    for (auto& each : listeners->all)
        if (each == listener)
            each.Clear();
    listeners->hasGaps = true;
    listeners->raises++;
    listeners->EndRaise();
}

void EventBase::RemoveListeners(const Trackable* target) {
    if (!listeners)
        return;
    for (auto& each : listeners->all)
        if (each.IsOf(target))
            each.Clear();
    listeners->hasGaps = true;
    listeners->raises++;
    listeners->EndRaise();
}

void EventBase::Join(EventWait& wait) {
    if (!listeners)
        listeners = new Listeners;
    listeners->waits.Append(wait);
}

void EventBase::Raise(void* const* arguments, bool isIsolated) {
    Listeners& list = *listeners;
    struct Running {
        Listeners& list;
        ~Running() { list.EndRaise(); }
    } running{list};
    list.raises++;

    const size_t count = list.all.size();
    for (size_t i = 0; i < count && !list.isOrphan; i++) {
        const auto& listener = list.all[i];
        if (!listener.IsAlive()) {
            list.hasGaps = true;
            continue;
        }
        if (!isIsolated && !listener.isOnce) {
            listener.Invoke(arguments);
            continue;
        }
        const bool isOnce = listener.isOnce;
        try {
            listener.Invoke(arguments);
        } catch (...) {
            Log::Exception(std::current_exception(), "A listener failed");
        }
        if (isOnce) {
            list.all[i].Clear();
            list.hasGaps = true;
        }
    }

    Chain due;
    due.TakeAll(list.waits);
    while (Link* link = due.First()) {
        auto& wait = *static_cast<EventWait*>(link);
        wait.arguments = arguments;
        if (list.isOrphan)
            wait.Cancel();
        else
            wait.Resume();
    }
}

} // namespace Engine
