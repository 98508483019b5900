#include "Game/UI/Shop/RestingOffer.h"

#include "Core/Extensions/TimeExtensions.h"
#include "Core/Time/TimeController.h"
#include "Core/Trade/TradeButton.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using Engine::TimeSpan;

void RestingOffer::OnStart() {
    Object().Get<Core::TradeButton>()->OnTraded.AddListener(this, [this](const Core::Money&, bool success) {
        if (!success)
            return;
        const TimeSpan rest = TimeSpan::FromHours(hours);
        time->SetTimer(timer, rest, true, Core::TimerOverride::Max);
        ShowRest(rest);
    });
    time->ListenTimerRemain(timer, {this, &RestingOffer::ShowRest});
}

void RestingOffer::ShowRest(TimeSpan remaining) {
    const bool isResting = remaining > TimeSpan();
    Object().Get<Core::TradeButton>()->SetInteractable(!isResting, "tip_resting");
    label->SetID(isResting ? resting : ready);
    label->SetArgument(0, Core::ToLocalizedShort(remaining));
}

void RestingOffer::Describe(Engine::Description<RestingOffer>& d) {
    d.Bases<Component>();
    d.Authored<&RestingOffer::timer, &RestingOffer::hours, &RestingOffer::label, &RestingOffer::ready,
               &RestingOffer::resting>();
    d.Injected(&RestingOffer::time);
}

} // namespace Game::UI
