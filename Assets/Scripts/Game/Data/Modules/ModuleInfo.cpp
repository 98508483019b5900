/*
 * Looks up effects within a module's grades and derives from the first grade whether the module is
 * there at the start. The lookups go through the sections in a fixed order, so an effect in an
 * earlier section hides one on the same parameter in a later section.
 */
#include "Game/Data/Modules/ModuleInfo.h"

namespace Game::Data {

const ParamEffect* ModuleInfo::Grade::TryGet(const ParamId* param) const {
    const ParamEffect* const found = before.TryGet(param);
    return found ? found : TryGetSince(param);
}

const ParamEffect* ModuleInfo::Grade::TryGetSince(const ParamId* param) const {
    const ParamEffect* const found = grading.TryGet(param);
    return found ? found : after.TryGet(param);
}

// Gives pointers into grading and after, not copies, so they hold only as long as this Grade lives
// and its effects stay in place.
std::vector<const ParamEffect*> ModuleInfo::Grade::SinceGradingEffects() const {
    std::vector<const ParamEffect*> effects;
    for (const ParamEffects* const part : {&grading, &after})
        for (const ParamEffect& effect : *part)
            effects.push_back(&effect);
    return effects;
}

// The empty grade keeps the rule that grades has at least one. modulePreview is still null here;
// GetRoot sets it before it hands the mock out.
std::shared_ptr<ModuleInfo> ModuleInfo::Mock(LocationId* location, ModuleId* module) {
    auto mock = std::make_shared<ModuleInfo>(location, module);
    mock->grades.emplace_back();
    return mock;
}

// With 3 grades, position 5 gives grade 2 and -1 gives grade 0. An empty list would make the upper
// bound -1, below the lower one, which std::clamp doesn't permit.
const ModuleInfo::Grade& ModuleInfo::GetGrade(int position) const {
    return grades.at(size_t(std::clamp(position, 0, int(grades.size()) - 1)));
}

// Prices are stored as negative effects, so a MoneySoft_cost of 500 in the first grade is -500
// here and gives 0. No such effect, or one of 0, gives 1. Prices in other parameters don't count.
int ModuleInfo::InitialLevel() const {
    const ParamEffect* const cost = grades.front().grading.TryGet(ParamIds::MoneySoft());
    return cost && cost->value < 0 ? 0 : 1;
}

void ModulePreview::Describe(Engine::Description<ModulePreview>& d) {
    d.Authored<&ModulePreview::icon, &ModulePreview::preview>();
}

void ModuleCommonInfo::Describe(Engine::Description<ModuleCommonInfo>& d) {
    d.Authored<&ModuleCommonInfo::id, &ModuleCommonInfo::icon, &ModuleCommonInfo::preview>();
}

} // namespace Game::Data
