// What objects of a scene are made of: each component adds one ability to its object.
//
// A component is born in this order: its constructor, its fields from the file, its injected fields, OnCreate (with all
// others that came with it there already), OnEnable. OnStart comes later, before its first frame while it is active.
#pragma once

#include "engine/runtime/Class.h"
#include "engine/runtime/Event.h"

namespace Engine {

class SceneObject;

class Component : public Trackable {
public:
    Component() = default;
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;

    // Not yet known in the constructor.
    SceneObject& Object() const { return *object; }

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

    // The callbacks of each frame, until it turns out that a class has none of its own.
    enum Repeated : uint8_t { PhysicsStep = 1, Frame = 2, LateFrame = 4 };

    SceneObject* object = nullptr;
    uint32_t number = 0; // in order of birth
    bool isEnabled = true;
    bool isCreated = false;
    bool isOn = false; // OnEnable was called last, not OnDisable
    bool isStarted = false;
    bool isStarting = false; // waits for its start
    bool isRunning = false;  // among those with callbacks in each frame
    bool isDestroyed = false;
    uint8_t repeated = PhysicsStep | Frame | LateFrame;
};

} // namespace Engine

#include "engine/scene/SceneObject.h" // IWYU pragma: export
