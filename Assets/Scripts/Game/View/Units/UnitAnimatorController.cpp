#include "Game/View/Units/UnitAnimatorController.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/View/Units/UnitView.h"
#include "engine/navigation/NavAgent.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/scene/Animator.h"

namespace Game::View {

void UnitAnimatorController::OnCreate() {
    AnimatorControllerBase::OnCreate();
    agent = Object().GetInParents<Engine::NavAgent>();
    auto* const unit = Object().GetInParents<UnitView>();
    if (!unit)
        return;
    unit->Action().Watch(this, &UnitAnimatorController::SetActionCustom);
    unit->OnUsingItemChanged.AddListener(this, &UnitAnimatorController::SetItemCustom, unit->UsingItem());
}

void UnitAnimatorController::OnFrame() {
    constexpr float Damping = 0.125f;
    if (agent && Animator())
        Animator()->SetDamped("Speed", agent->Velocity().Length(), Damping,
                              float(Engine::FrameLoop::Current().Delta(Engine::Clock::Scaled)));
}

void UnitAnimatorController::SetItemCustom(Data::ItemId* item) {
    Engine::AnimationClip* clip = nullptr;
    if (item) {
        if (const auto info = itemsInfo->TryGet(&location->Id(), item))
            clip = Engine::AnimationClip::FindNamed(info->common.actorAnimation);
        if (!clip)
            return;
        Replace("Item", clip);
    }
    if (Animator())
        Animator()->Set("Item", clip ? 1 : 0);
    OnItemAnimationChanged(clip);
}

void UnitAnimatorController::Describe(Engine::Description<UnitAnimatorController>& d) {
    d.Bases<AnimatorControllerBase>();
    d.Injected(&UnitAnimatorController::location);
    d.Injected(&UnitAnimatorController::itemsInfo);
}

} // namespace Game::View
