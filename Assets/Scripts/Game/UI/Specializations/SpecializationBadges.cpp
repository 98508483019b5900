#include "Game/UI/Specializations/SpecializationBadges.h"

#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/View/Modules/ModuleSpecializations.h"
#include "Game/View/Modules/ModuleView.h"

#include <algorithm>

namespace Game::UI {

using Controller::IParam;

void NoModuleSpecializationBadge::OnStart() {
    Badge::OnStart();
    specializations->ModuleView()->Module().specialization.Watch(
        this, [this](const Data::SpecializationId* chosen) { SetMissed(chosen == Data::SpecializationIds::None()); });
}

void CanUpgradeSpecializationBadge::OnStart() {
    Badge::OnStart();
    specializations->ModuleView()->Module().specialization.Watch(this, &CanUpgradeSpecializationBadge::FollowChosen);
}

void CanUpgradeSpecializationBadge::FollowChosen() {
    if (followed)
        followed->Level().OnChanged.RemoveListener(this, &CanUpgradeSpecializationBadge::Check);
    for (IParam* const param : std::exchange(gradingParams, {}))
        param->OnChanged.RemoveListener(this, &CanUpgradeSpecializationBadge::Check);

    const View::ModuleView* const chosen = specializations->CurrentSpecialization();
    followed = chosen ? &chosen->Module() : nullptr;
    if (followed) {
        followed->Level().OnChanged.AddListener(this, &CanUpgradeSpecializationBadge::Check);
        for (const Data::ParamEffect& effect : followed->NextGrade().grading)
            for (const auto& reached : followed->FindEffectedParams(effect.param)) {
                reached.param.OnChanged.AddListener(this, &CanUpgradeSpecializationBadge::Check);
                gradingParams.push_back(&reached.param);
            }
    }
    Check();
}

void CanUpgradeSpecializationBadge::Check() {
    const auto canPay = [this](const Data::ParamEffect& effect) { return followed->CanApplyEffect(effect); };
    SetMissed(followed && followed->IsNextGradeAvailable() &&
              std::ranges::all_of(followed->NextGrade().grading, canPay));
}

void NoModuleSpecializationBadge::Describe(Engine::Description<NoModuleSpecializationBadge>& d) {
    d.Bases<Badge>();
    d.Injected(&NoModuleSpecializationBadge::specializations);
}
void CanUpgradeSpecializationBadge::Describe(Engine::Description<CanUpgradeSpecializationBadge>& d) {
    d.Bases<Badge>();
    d.Injected(&CanUpgradeSpecializationBadge::specializations);
}

} // namespace Game::UI
