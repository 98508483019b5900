/*
 * Ties the events of a component's life to the names they are authored under. The names are
 * spelled out as strings, so a field can be renamed in code while its string has to stay as the
 * authored data has it.
 */
#include "Core/Utils/BehaviourEvents.h"

namespace Core {

void BehaviourEvents::Describe(Engine::Description<BehaviourEvents>& d) {
    d.Bases<Component>();
    d.Authored("createdEvent", &BehaviourEvents::createdEvent);
    d.Authored("switchedOnEvent", &BehaviourEvents::switchedOnEvent);
    d.Authored("isOnEvent", &BehaviourEvents::isOnEvent);
    d.Authored("startedEvent", &BehaviourEvents::startedEvent);
    d.Authored("frameEvent", &BehaviourEvents::frameEvent);
    d.Authored("switchedOffEvent", &BehaviourEvents::switchedOffEvent);
    d.Authored("isOffEvent", &BehaviourEvents::isOffEvent);
    d.Authored("destroyedEvent", &BehaviourEvents::destroyedEvent);
}

} // namespace Core
