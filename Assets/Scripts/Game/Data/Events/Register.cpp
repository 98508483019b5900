/*
 * Registers the event classes with the engine and instantiates the enumeration template for
 * RealEventIds.
 */
#include "Game/Data/Events/RealEventsInfo.h"

namespace Game::Data {

void RegisterEvents() {
    Engine::Class::Register<RealEventIds, RealEventsInfo, RealEventInfo, RelativeScheduleInfo, RealEventLocationInfo>();
}

} // namespace Game::Data

template class Core::ScriptableEnum<Game::Data::RealEventIds, Game::Data::RealEventId>;
