// The lifetime of an object: it ends once, and that one fact silences its listeners, cancels its tasks, empties the
// references to it, and serves as a cancellation token.
#pragma once

#include "engine/runtime/Chain.h"

#include <concepts>
#include <cstdint>
#include <memory>
#include <utility>

namespace Engine {

// Told when a lifetime ends, and whether the object itself is already gone.
class LifetimeWatcher : public Link {
public:
    using OnEnd = void (*)(LifetimeWatcher&, bool isObjectGone);
    explicit LifetimeWatcher(OnEnd onEnd) : onEnd(onEnd) {}

private:
    friend class CancellationToken;
    OnEnd onEnd;
};

// A view of a lifetime. One made without any never ends.
class CancellationToken {
public:
    CancellationToken() = default;
    CancellationToken(const CancellationToken& other) : state(other.state) {
        if (state)
            state->views++;
    }
    CancellationToken(CancellationToken&& other) noexcept : state(std::exchange(other.state, nullptr)) {}
    CancellationToken& operator=(CancellationToken other) noexcept {
        std::swap(state, other.state);
        return *this;
    }
    ~CancellationToken() {
        if (state && --state->views == 0)
            delete state;
    }

    bool IsCancelled() const { return state && state->ended; }
    // Tells the watcher at once when the lifetime has ended already.
    void Watch(LifetimeWatcher& watcher) const {
        if (!state)
            return;
        if (state->ended)
            watcher.onEnd(watcher, false);
        else
            state->watchers.Append(watcher);
    }
    bool operator==(const CancellationToken& other) const = default;

private:
    friend class Trackable;
    friend class CancellationSource;
    struct State {
        uint32_t views = 1;
        bool ended = false;
        Chain watchers;
    };

    static CancellationToken Fresh();
    void End(bool isObjectGone = false) const;

    State* state = nullptr;
};

// The base of everything that listens, runs tasks or is held weakly. Make it with Make, by a scope or by a scene:
// then its lifetime ends before its destructor runs.
class Trackable {
public:
    Trackable() = default;
    // A copy has a lifetime of its own.
    Trackable(const Trackable&) {}
    Trackable& operator=(const Trackable&) { return *this; }
    virtual ~Trackable() { lifetime.End(true); }

    CancellationToken Lifetime() const;
    void EndLifetime();

private:
    mutable CancellationToken lifetime;
};

template <class T, class Base>
concept UsableAs = std::convertible_to<T*, Base*>;

// A weak reference: reads as none as soon as the object's lifetime has ended.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <UsableAs<T> U>
    Ref(U* object) : object(object), lifetime(object ? object->Lifetime() : CancellationToken()) {}
    template <UsableAs<T> U>
    Ref(const std::shared_ptr<U>& object) : Ref(object.get()) {}
    template <UsableAs<T> U>
    Ref(const Ref<U>& other) : object(other.object), lifetime(other.lifetime) {}

    T* Get() const { return lifetime.IsCancelled() ? nullptr : object; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get(); }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return !Get(); }

private:
    template <class U>
    friend class Ref;
    T* object = nullptr;
    CancellationToken lifetime;
};

// Destroys an object at the end of the running frame, or at once when no frame runs. Its lifetime has to be over.
void Retire(void* object, void (*destroy)(void*));

// Makes an object that dies in two steps: its lifetime ends with the last owner, its memory stays until the end of
// the frame. So it may be let go by its own method, which then runs on.
template <class T, class... Args>
std::shared_ptr<T> Make(Args&&... args) {
    return std::shared_ptr<T>(new T(std::forward<Args>(args)...), [](T* object) {
        object->EndLifetime();
        Retire(object, [](void* dead) { delete static_cast<T*>(dead); });
    });
}

// The same for a class that may or may not be Trackable.
template <class T, class... Args>
std::shared_ptr<T> MakeAny(Args&&... args) {
    if constexpr (std::derived_from<T, Trackable>)
        return Make<T>(std::forward<Args>(args)...);
    else
        return std::make_shared<T>(std::forward<Args>(args)...);
}

// A lifetime that somebody ends by hand, or that ends with its parent. At most one of its tokens is live.
class CancellationSource {
public:
    CancellationSource() : CancellationSource(CancellationToken()) {}
    explicit CancellationSource(const CancellationToken& parent);
    CancellationSource(const CancellationSource&) = delete;
    CancellationSource& operator=(const CancellationSource&) = delete;
    ~CancellationSource() { Cancel(); }

    CancellationToken Token() const { return current; }
    // Cancels the previous token and gives a fresh one.
    CancellationToken Restart();
    void Cancel() { CancellationToken(current).End(); }

private:
    struct ParentWatcher : LifetimeWatcher {
        explicit ParentWatcher(CancellationSource& source);
        CancellationSource& source;
    };

    CancellationToken parent;
    CancellationToken current;
    ParentWatcher watcher;
};

} // namespace Engine
