// The royal muster: who trains whom, for how long, and what the location gets for it.
#pragma once

#include "Game/Data/Ids/Descriptors.h"
#include "engine/runtime/DateTime.h"

namespace Game::Data {

class Bonus;
class UnitsGroup;

// What the parts of the muster that have a parameter can give: a bonus for each level of the part.
class ParamBonusInfo {
public:
    ParamId* Id() const { return id; }
    const std::vector<Bonus*>& Bonuses() const { return bonuses; }
    const std::string& Icon() const { return icon; }

    static void Describe(Engine::Description<ParamBonusInfo>& d);

private:
    ParamId* id = nullptr;
    std::vector<Bonus*> bonuses;
    std::string icon;
};

class RoyalMusterInfo final : public Engine::Asset {
public:
    const std::vector<ParamBonusInfo>& ParamBonusInfos() const { return paramBonusesInfos; }
    ModuleDescriptor RoyalMusterDescriptor() const { return {moduleId, 0}; }
    // The seconds that a training takes less.
    ParamId* CoachingTimeBonus() const { return coachingTimeBonus; }
    ParamId* GuestsCount() const { return guestCount; }
    UnitId* StaffId() const { return staffId; }
    // Whom the recruits come from.
    const UnitsGroup& TargetGroup() const { return *targetGroup; }
    int MaxRecruitsCount() const { return maxRecruitsCount; }
    // Seconds of the bonus for each recruit.
    int TimeConversionRate() const { return timeConversionRate; }
    Engine::TimeSpan CoachingDuration() const { return Engine::TimeSpan(0, 0, coachingDuration); }

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<RoyalMusterInfo>& d);

private:
    std::vector<ParamBonusInfo> paramBonusesInfos;
    ModuleId* moduleId = nullptr;
    ParamId *coachingTimeBonus = nullptr, *guestCount = nullptr;
    UnitId* staffId = nullptr;
    UnitsGroup* targetGroup = nullptr;
    int maxRecruitsCount = 0, timeConversionRate = 0, coachingDuration = 0;
};

} // namespace Game::Data
