/*
 * Describes the authored references of the analytics settings, three unit groups, three jobs and
 * an item, on top of the base class's own.
 */
#include "Game/Data/AnalyticsInfo.h"

namespace Game::Data {

void AnalyticsInfo::Describe(Engine::Description<AnalyticsInfo>& d) {
    d.Bases<Core::AnalyticsInfo>();
    d.Authored<&AnalyticsInfo::guestsGroup, &AnalyticsInfo::guestsSpecialGroup, &AnalyticsInfo::staffGroup,
               &AnalyticsInfo::foodProductionJob, &AnalyticsInfo::foodConsumptionJob,
               &AnalyticsInfo::clothProductionJob, &AnalyticsInfo::clothItem>();
}

} // namespace Game::Data
