#include "Game/UI/Muster/MusterBonusProgress.h"

#include "Core/Time/TimeController.h"
#include "Game/Controller/Muster/RoyalMusterController.h"
#include "Game/UI/Muster/MusterBonusCard.h"
#include "Game/UI/Schedule/SlideTimerUI.h"
#include "engine/canvas/Slider.h"
#include "engine/runtime/Scope.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

using Controller::RoyalMusterController;
using Engine::TimeSpan;

void MusterBonusProgress::OnStart() {
    const Engine::Callback<void()> show(this, [this] { Show(); }), hide(this, &MusterBonusProgress::Hide);
    time->ListenTimerRemain(RoyalMusterController::BonusTimerId, {this, &MusterBonusProgress::SetTimerRemain});
    time->ListenTimerStart(RoyalMusterController::BonusTimerId, show, false);
    time->ListenTimerExpire(RoyalMusterController::BonusTimerId, hide, false);
}

void MusterBonusProgress::Show(bool show, bool animated) {
    Object().Get<SlideTimerUI>()->Show(show, animated);
}

void MusterBonusProgress::Show() {
    if (const auto remain = time->TryGetTimer(RoyalMusterController::BonusTimerId))
        SetTimerRemain(*remain);
    Show(true, true);
    ShowActiveBonus();
}

void MusterBonusProgress::ShowActiveBonus() {
    for (Engine::SceneObject* const card : std::vector(bonusPlace->Children()))
        card->Destroy();
    if (const auto [param, given] = royalMuster->TryGetParamBonus(); param)
        bonusCard.Make(*bonusPlace, container).Get<MusterBonusCard>()->Init(*param, *given);
}

void MusterBonusProgress::SetTimerRemain(TimeSpan remain) {
    const TimeSpan left = std::max(remain, TimeSpan());
    timerLabel->SetArgument(0, left.ToString("hh\\:mm\\:ss"));
    // After a start the muster knows its bonus only when the player is there.
    if (remain > TimeSpan() && bonusPlace->Children().empty())
        ShowActiveBonus();
    const double whole = royalMuster->BonusTimeValue();
    progress->SetNormalized(whole > 0 ? std::clamp(float(1 - left.TotalSeconds() / whole), 0.f, 1.f) : 0);
}

void MusterBonusProgress::Describe(Engine::Description<MusterBonusProgress>& d) {
    d.Bases<Component>();
    d.Authored<&MusterBonusProgress::bonusCard, &MusterBonusProgress::bonusPlace, &MusterBonusProgress::timerLabel,
               &MusterBonusProgress::progress>();
    d.Injected(&MusterBonusProgress::royalMuster, &MusterBonusProgress::time, &MusterBonusProgress::container);
}

} // namespace Game::UI
