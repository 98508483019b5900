// Lets files say what happens when an object comes to life, is switched on and off, and goes.
//
//     "BehaviourEvents": {"switchedOnEvent": "Lamp: SceneObject.SetActive(true)"}
#pragma once

#include "engine/scene/Operations.h"

namespace Core {

class BehaviourEvents final : public Engine::Component {
public:
    Engine::BoundEvent<> createdEvent, switchedOnEvent;
    Engine::BoundEvent<bool> isOnEvent; // also told when it is switched off
    Engine::BoundEvent<> startedEvent, frameEvent, switchedOffEvent;
    Engine::BoundEvent<bool> isOffEvent; // the opposite of isOnEvent
    Engine::BoundEvent<> destroyedEvent;

    static void Describe(Engine::Description<BehaviourEvents>& d);

protected:
    void OnCreate() override { createdEvent(); }
    void OnEnable() override { Tell(switchedOnEvent, true); }
    void OnStart() override { startedEvent(); }
    void OnFrame() override { frameEvent(); }
    void OnDisable() override { Tell(switchedOffEvent, false); }
    void OnDestroy() override { destroyedEvent(); }

private:
    void Tell(Engine::BoundEvent<>& event, bool isOn) {
        event();
        isOnEvent(isOn);
        isOffEvent(!isOn);
    }
};

} // namespace Core
