#include "Game/View/Units/UnitAnimatorController.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/View/Battles/Fightable.h"
#include "Game/View/Units/UnitView.h"
#include "engine/navigation/NavAgent.h"
#include "engine/runtime/FrameLoop.h"

namespace Game::View {

void UnitAnimatorController::OnCreate() {
    AnimatorControllerBase::OnCreate();
    agent = Object().GetInParents<Engine::NavAgent>();
    if (Animator())
        speed = Animator()->Find("Speed"), chase = Animator()->Find("Chase"), turn = Animator()->Find("Turn");
    auto* const unit = Object().GetInParents<UnitView>();
    if (!unit)
        return;
    unit->Action().Watch(this, &UnitAnimatorController::SetActionCustom);
    unit->OnUsingItemChanged.AddListener(this, &UnitAnimatorController::SetItemCustom, unit->UsingItem());
    OnActionAnimationChanged.AddListener(
        this, [this](Engine::AnimationClip* clip, const IAnimationResolver*) { BeginWithATurn(clip); });
}

// The next frame knows whether there is anything to turn to.
void UnitAnimatorController::BeginWithATurn(const Engine::AnimationClip* clip) {
    if (clip && Animator() && std::exchange(begun, LastAction()) != LastAction())
        turn.Set(1);
}

void UnitAnimatorController::OnFrame() {
    constexpr float Damping = 0.125f;
    const float seconds = float(Engine::FrameLoop::Current().Delta(Engine::Clock::Scaled));
    if (!agent || !Animator() || seconds <= 0)
        return;
    speed.SetDamped(agent->Velocity().Length(), Damping, seconds);
    const bool isFighting = dynamic_cast<const FightAction*>(LastAction());
    chase.Set(isFighting ? speed : 0.0f);
    turn.Set(MovesOnTheSpot(seconds));
}

bool UnitAnimatorController::MovesOnTheSpot(float seconds) {
    constexpr float SlowestTurn = 150 * Engine::Radians, SlowestStep = 1;
    const Engine::Vector3 position = agent->Object().Position(), forward = Object().Forward();
    const float step = (position - std::exchange(lastPosition, position)).Length(),
                turn = (forward - std::exchange(lastForward, forward)).Length(); // nearly the angle
    const bool isCarried = !agent->IsEnabled();
    return !isCarried && agent->Velocity() == Engine::Vector3() && !agent->IsPaused() &&
           (step > SlowestStep * seconds || turn > SlowestTurn * seconds);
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
    d.Injected(&UnitAnimatorController::location, &UnitAnimatorController::itemsInfo);
}

} // namespace Game::View
