// One kind of unit in one location: how many there may be, how long they stay, and what they change there.
#pragma once

#include "Game/Data/Params/ParamEffect.h"
#include "Game/Data/Units/UnitsGroupInfo.h"
#include "engine/runtime/DateTime.h"

namespace Game::Data {

class UnitInfo {
public:
    static constexpr int EndlessStayDays = 10675199;        // the longest time span in days
    static constexpr int LongestIsolationHours = 256204778; // and in hours

    LocationId* location = nullptr;
    UnitId* unit = nullptr;
    int amountInitial = 0; // given when the location starts
    int amountMax = 0;
    int stayDays = 0; // of the location's clock, as are the hours
    int isolationHours = 0;
    float spawnProbability = 0; // weight among the arrivals of its group
    std::string passiveAbility;
    // What happens to the location's parameters when a unit comes, when it goes, and as long as it is there.
    ParamEffects enter, exit, stay;

    std::shared_ptr<const UnitsGroupInfo> groupInfo;
    const UnitsGroupInfo::IdInfo* idInfo = nullptr; // within the group's; none when no group lists the kind
    ParamsContainerId* paramsContainerId = nullptr;

    bool IsStayEndless() const { return stayDays == EndlessStayDays; }
    Engine::TimeSpan StayDuration() const { return Engine::TimeSpan(stayDays * Engine::TimeSpan::TicksPerDay); }
    Engine::TimeSpan IsolationDuration() const {
        return Engine::TimeSpan(isolationHours * Engine::TimeSpan::TicksPerHour);
    }
    // How much recovery ends the stay.
    int StayParamThreshold() const { return stayDays * 100; }

    UnitsGroup* Group() const { return groupInfo->group; }
    // Whether it is of that group or of one below it.
    bool IsWithin(const UnitsGroup& group) const { return Group() && Group()->IsWithin(group); }
    UnitId* ExitRequireUnitId() const { return groupInfo->exitRequireUnit; }
    ModuleId* HomeModuleId() const { return groupInfo->homeModule; }
    const std::string& Icon() const { return idInfo && !idInfo->icon.empty() ? idInfo->icon : groupInfo->icon; }
    const Engine::Template& Avatar() const { return idInfo && idInfo->avatar ? idInfo->avatar : groupInfo->avatar; }
    const Engine::Color& IconColor() const {
        return idInfo && idInfo->iconColor != Engine::Color{0, 0, 0, 0} ? idInfo->iconColor : groupInfo->iconColor;
    }
    // Of another kind of the same group; empty when the group doesn't list it.
    const std::vector<Engine::Template>& GetTemplates(const UnitId* id) const;
};

} // namespace Game::Data
