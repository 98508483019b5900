// Who and what the game counts for its analytics, besides what every game counts.
#pragma once

#include "Core/Analytics/AnalyticsInfo.h"
#include "Game/Data/Ids/UnitsGroup.h"

namespace Game::Data {

class AnalyticsInfo final : public Core::AnalyticsInfo {
public:
    UnitsGroup *guestsGroup = nullptr, *guestsSpecialGroup = nullptr, *staffGroup = nullptr;
    // While these jobs go on, meals and clean clothes are made and meals are eaten.
    JobId *foodProductionJob = nullptr, *foodConsumptionJob = nullptr, *clothProductionJob = nullptr;
    ItemId* clothItem = nullptr;

    static void Describe(Engine::Description<AnalyticsInfo>& d);
};

} // namespace Game::Data
