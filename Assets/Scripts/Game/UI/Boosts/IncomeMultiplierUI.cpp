#include "Game/UI/Boosts/IncomeMultiplierUI.h"

#include "Core/Time/TimeController.h"
#include "Game/Controller/Boosts/IncomeMultiplierController.h"
#include "Game/Data/Boosts/IncomeMultiplierInfo.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using Controller::IncomeMultiplierController;
using Engine::Format;

void IncomeMultiplierUI::OnStart() {
    if (timerProgressBar)
        timerProgressBar->SetRange(0, float(incomeMultiplierInfo->DurationBase().TotalSeconds()));
    incomeMultiplier->IsActive().Watch(this, &IncomeMultiplierUI::UpdateUI);
    incomeMultiplier->Gain().Watch(this, &IncomeMultiplierUI::UpdateRate);
}

void IncomeMultiplierUI::UpdateUI(bool isActive) {
    if (shopModalOpener)
        shopModalOpener->SetInteractable(!isActive);
    Korvane::Helpers::Show(shopIndicator, !isActive);
    const Engine::Callback<void(Engine::TimeSpan)> onRemain(this, &IncomeMultiplierUI::UpdateTimer);
    if (isActive) {
        time->ListenTimerRemain(IncomeMultiplierController::TimerId, onRemain);
        return;
    }
    time->ForgetTimerRemain(IncomeMultiplierController::TimerId, onRemain);
    if (timerLabel) {
        timerLabel->Object().SetActive(true);
        timerLabel->SetID(unlimitedTimerFormat);
    }
}

void IncomeMultiplierUI::UpdateTimer(Engine::TimeSpan remaining) {
    if (timerLabel) {
        timerLabel->SetID(remaining.ToString("hh\\:mm\\:ss"));
        timerLabel->Object().SetActive(!hideTimerLabelOnExpire || remaining > Engine::TimeSpan());
    }
    if (timerProgressBar)
        timerProgressBar->SetValue(float(remaining.TotalSeconds()));
}

void IncomeMultiplierUI::UpdateRate(float gain) {
    Say(maxMultiplierLabel, Format(multiplierLabelFormat, "x" + Engine::FormatNumber(double(gain), "0.#")));
}

void IncomeMultiplierUI::Describe(Engine::Description<IncomeMultiplierUI>& d) {
    d.Bases<Component>();
    d.Authored<&IncomeMultiplierUI::timerLabel, &IncomeMultiplierUI::unlimitedTimerFormat,
               &IncomeMultiplierUI::hideTimerLabelOnExpire, &IncomeMultiplierUI::timerProgressBar,
               &IncomeMultiplierUI::maxMultiplierLabel, &IncomeMultiplierUI::multiplierLabelFormat,
               &IncomeMultiplierUI::shopIndicator, &IncomeMultiplierUI::shopModalOpener>();
    d.Injected(&IncomeMultiplierUI::incomeMultiplierInfo, &IncomeMultiplierUI::incomeMultiplier,
               &IncomeMultiplierUI::time);
}

} // namespace Game::UI
