/*
 * Lists the authored fields of events, their schedules and their mechanics. The concrete schedule
 * and mechanic name their interface as base, which ties them to the fields of RealEventInfo that
 * hold them by that interface.
 */
#include "Game/Data/Events/RealEventsInfo.h"

#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

void RelativeScheduleInfo::Describe(Engine::Description<RelativeScheduleInfo>& d) {
    d.Bases<IRealEventScheduleInfo>();
    d.Authored<&RelativeScheduleInfo::delayAfterFirstLaunch, &RelativeScheduleInfo::duration,
               &RelativeScheduleInfo::repeat>();
}

void RealEventLocationInfo::Describe(Engine::Description<RealEventLocationInfo>& d) {
    d.Bases<IRealEventMechanicInfo>();
    d.Authored<&RealEventLocationInfo::locationId>();
}

void RealEventInfo::Describe(Engine::Description<RealEventInfo>& d) {
    // The fields of the base come first; they would be missing without this call.
    Info::Describe(d);
    d.Authored<&RealEventInfo::icon, &RealEventInfo::scheduleInfo, &RealEventInfo::mechanicInfo>();
}

void RealEventsInfo::Describe(Engine::Description<RealEventsInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&RealEventsInfo::realEventInfos>();
}

} // namespace Game::Data
