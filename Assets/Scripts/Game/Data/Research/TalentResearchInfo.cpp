#include "Game/Data/Research/TalentResearchInfo.h"

#include "Game/Data/Bonuses/Bonus.h"
#include "Game/Data/Params/MoneyParam.h"

namespace Game::Data {

Engine::TimeSpan TalentResearchInfo::GetDuration(int level) const {
    if (level < 0 || size_t(level) >= grades.size() || grades[size_t(level)].beforeEffects.empty())
        return {};
    return Engine::TimeSpan::FromSeconds(grades[size_t(level)].beforeEffects[0].value);
}

Engine::TimeSpan TalentResearchInfo::GetDuration() const {
    throw std::logic_error("Incorrect method overload was used");
}

const TalentGrade& TalentResearchInfo::GetGrade(int index) const {
    return grades.at(size_t(std::clamp(index, 0, std::max(int(grades.size()) - 1, 0))));
}

std::shared_ptr<MoneyParam> TalentResearchInfo::GetPrice(int level) const {
    const ParamEffects effects(GetGrade(level).gradingEffects);
    const ParamEffect* const price = effects.TryGet(ParamIds::MoneySoft());
    return price ? std::make_shared<MoneyParam>(price->param, price->value) : nullptr;
}

void TalentGrade::Describe(Engine::Description<TalentGrade>& d) {
    d.Authored("beforeEffects", &TalentGrade::beforeEffects);
    d.Authored("gradingEffects", &TalentGrade::gradingEffects);
    d.Authored("afterEffects", &TalentGrade::afterEffects);
}

void TalentResearchInfo::Describe(Engine::Description<TalentResearchInfo>& d) {
    d.Bases<IResearchInfo>();
    d.Authored<&TalentResearchInfo::locationId, &TalentResearchInfo::researchGroup, &TalentResearchInfo::talentId,
               &TalentResearchInfo::grades, &TalentResearchInfo::dependents, &TalentResearchInfo::icon,
               &TalentResearchInfo::relatedModuleId>();
}

} // namespace Game::Data
