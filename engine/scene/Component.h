// What objects of a scene are made of: each component adds one ability to its object.
//
// A component is born in this order: its constructor, its fields from the file, its injected fields, OnCreate (with all
// others that came with it there already), OnEnable. OnStart comes later, before its first frame while it is active.
#pragma once

#include "engine/runtime/Class.h"
#include "engine/runtime/Event.h"

#include <cstddef>
#include <cstdint>
#include <vector>

namespace Engine {

class SceneObject;

class Component : public Trackable {
public:
    Component() = default;
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;

    // Not yet known in the constructor.
    SceneObject& Object() const { return *object; }
    // The same as a T, a class or an interface; none when it isn't one.
    template <class T>
    T* As();

    // Whether it is at work: enabled, on an object that is active with everything above it.
    bool IsActive() const;
    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool enabled);

    // Takes it off its object at once. Its last callbacks follow when the frame ends, and only then references to it
    // read as none.
    void Destroy();

    static void Describe(Description<Component>& d);

protected:
    virtual void OnCreate() {} // also while inactive
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnPhysicsStep();
    virtual void OnFrame();
    virtual void OnLateFrame();
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    // Of all that come into a scene together, those with a lower one are created first.
    virtual int CreatePriority() const { return 0; }
    // Those with a lower one start before all others.
    virtual int StartPriority() const { return 0; }

private:
    friend class SceneObject;
    friend class Scenes;

    uint32_t FindKind() const;

    // The callbacks of each frame, until it turns out that a class has none of its own.
    enum Repeated : uint8_t { PhysicsStep = 1, Frame = 2, LateFrame = 4 };

    SceneObject* object = nullptr;
    uint32_t number = 0; // in order of birth
    uint32_t kind = 0;   // a number of its class, from when somebody first asks what it is
    bool isEnabled = true;
    bool isCreated = false;
    bool isOn = false; // OnEnable was called last, not OnDisable
    bool isStarted = false;
    bool isStarting = false; // waits for its start
    bool isRunning = false;  // among those with callbacks in each frame
    bool isDestroyed = false;
    uint8_t repeated = PhysicsStep | Frame | LateFrame;
};

// Whole windows are searched in every frame, so what a class is gets looked up only once.
template <class T>
T* Component::As() {
    enum : ptrdiff_t { NotAsked = PTRDIFF_MIN, None };
    static std::vector<ptrdiff_t> places; // of the T within the components of each kind
    if (!kind)
        kind = FindKind();
    if (kind >= places.size())
        places.resize(kind + 1, NotAsked);
    ptrdiff_t& place = places[kind];
    auto* const start = reinterpret_cast<std::byte*>(this);
    if (place == NotAsked) {
        T* const found = dynamic_cast<T*>(this);
        place = found ? reinterpret_cast<std::byte*>(found) - start : None;
    }
    return place == None ? nullptr : reinterpret_cast<T*>(start + place);
}

} // namespace Engine

#include "engine/scene/SceneObject.h" // IWYU pragma: export
