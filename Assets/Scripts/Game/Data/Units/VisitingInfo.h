// Who is visited, by whom, where and when.
#pragma once

#include "Game/Data/Ids/UnitsGroup.h"

namespace Game::Data {

class VisitingInfo final : public Engine::Asset {
public:
    JobId* visitingJob = nullptr;
    UnitId* visitorUnit = nullptr;
    UnitsGroup* visitableGroup = nullptr;
    ModuleId* visitPlace = nullptr;

    static void Describe(Engine::Description<VisitingInfo>& d);
};

} // namespace Game::Data
