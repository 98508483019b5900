#include "Game/UI/Muster/MusterBonusProgress.h"

#include "Core/Time/TimeController.h"
#include "Game/Controller/Bonuses/BonusesController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Controller/Muster/RoyalMusterController.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Muster/RoyalMusterInfo.h"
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
    auto [param, given] = royalMuster->TryGetParamBonus();
    if (!location->TryGet(royalMuster->Info().RoyalMusterDescriptor()))
        given = FindActiveBonus();
    if (given)
        bonusCard.Make(*bonusPlace, container).Get<MusterBonusCard>()->Init(param, *given);
}

const Data::ParamBonusInfo* MusterBonusProgress::FindActiveBonus() const {
    const auto isActive = [this](const Data::Bonus* bonus) { return bonuses->IsActive(*bonus); };
    for (const Data::ParamBonusInfo& given : royalMuster->Info().ParamBonusInfos())
        if (std::ranges::any_of(given.Bonuses(), isActive))
            return &given;
    return nullptr;
}

double MusterBonusProgress::WholeSeconds() const {
    float recruits = 0;
    for (const Controller::LocationController* const each : locations->OwnedLocations())
        recruits = std::max(recruits, each->Slot().recruitsCount.Value());
    return double(recruits) * royalMuster->Info().TimeConversionRate();
}

void MusterBonusProgress::SetTimerRemain(TimeSpan remain) {
    const TimeSpan left = std::max(remain, TimeSpan());
    timerLabel->SetArgument(0, left.ToString("hh\\:mm\\:ss"));
    // After a start the muster knows its bonus only when the player is there.
    if (remain > TimeSpan() && bonusPlace->Children().empty())
        ShowActiveBonus();
    const double whole = WholeSeconds();
    progress->SetNormalized(whole > 0 ? std::clamp(float(left.TotalSeconds() / whole), 0.f, 1.f) : 0);
}

void MusterBonusProgress::Describe(Engine::Description<MusterBonusProgress>& d) {
    d.Bases<Component>();
    d.Authored<&MusterBonusProgress::bonusCard, &MusterBonusProgress::bonusPlace, &MusterBonusProgress::timerLabel,
               &MusterBonusProgress::progress>();
    d.Injected(&MusterBonusProgress::royalMuster, &MusterBonusProgress::time, &MusterBonusProgress::container,
               &MusterBonusProgress::bonuses, &MusterBonusProgress::location, &MusterBonusProgress::locations);
}

} // namespace Game::UI
