// The research of a talent: each time it rises by a level and gives that level's bonuses.
#pragma once

#include "Game/Data/Ids/Descriptors.h"
#include "Game/Data/Params/ParamEffect.h"
#include "Game/Data/Research/IResearchInfo.h"

namespace Game::Data {

class Bonus;
class MoneyParam;

struct TalentGrade {
    std::vector<ParamEffect> beforeEffects;  // the first one's value is how many seconds the research takes
    std::vector<ParamEffect> gradingEffects; // the price
    std::vector<Bonus*> afterEffects;

    static void Describe(Engine::Description<TalentGrade>& d);
};

class TalentResearchInfo final : public IResearchInfo {
public:
    Data::LocationId* LocationId() const override { return locationId; }
    Data::ResearchGroup* ResearchGroup() const override { return researchGroup; }
    std::string ResearchId() const override { return talentId->Name(); }
    std::string LocalizeKey() const override { return talentId->ToLocalizationId(); }
    std::string AdditionalLocalizeKey() const override { return ""; }
    // Nothing for a level that it doesn't have.
    Engine::TimeSpan GetDuration(int level) const override;
    Engine::TimeSpan GetDuration() const override;

    Data::TalentId* TalentId() const { return talentId; }
    // One for each level.
    const std::vector<TalentGrade>& Grades() const { return grades; }
    // The nearest one when there is no such grade.
    const TalentGrade& GetGrade(int index) const;
    // What the level costs that follows that one. None when it has no price.
    std::shared_ptr<MoneyParam> GetPrice(int level) const;
    // The talents that must be complete before.
    const std::vector<Data::TalentId*>& Dependents() const { return dependents; }
    const std::string& Icon() const { return icon; }
    // The modules of this kind rise with the talent.
    ModuleDescriptor RelatedModuleDescriptor() const { return {relatedModuleId, 0}; }

    static void Describe(Engine::Description<TalentResearchInfo>& d);

private:
    Data::LocationId* locationId = nullptr;
    Data::ResearchGroup* researchGroup = nullptr;
    Data::TalentId* talentId = nullptr;
    std::vector<TalentGrade> grades;
    std::vector<Data::TalentId*> dependents;
    std::string icon;
    ModuleId* relatedModuleId = nullptr;
};

} // namespace Game::Data
