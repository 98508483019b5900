#include "Core/SceneTools/BehaviourEvents.h"

namespace Core {

void BehaviourEvents::Describe(Engine::Description<BehaviourEvents>& d) {
    d.Bases<Component>();
    d.Authored<&BehaviourEvents::createdEvent, &BehaviourEvents::switchedOnEvent, &BehaviourEvents::isOnEvent,
               &BehaviourEvents::startedEvent, &BehaviourEvents::frameEvent, &BehaviourEvents::switchedOffEvent,
               &BehaviourEvents::isOffEvent, &BehaviourEvents::destroyedEvent>();
}

} // namespace Core
