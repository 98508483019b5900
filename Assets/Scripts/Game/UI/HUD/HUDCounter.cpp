#include "Game/UI/HUD/HUDCounter.h"

#include "Core/Trade/TradeController.h"
#include "Core/Trade/TradeSlot.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Data/Params/ParamInfo.h"
#include "engine/canvas/Rectangle.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using namespace Engine;

void HUDCounter::OnStart() {
    Controller::IParam* const param = params->TryAddOrGetParam(paramId, 0);
    info = param ? param->Info() : nullptr;
    Korvane::Helpers::IReadOnlyReactive<double>* source = param;
    if (!source)
        source = &trade->Slot().GetMoney(currency);
    amount = shown = *source;
    Write();
    source->OnChanged.AddListener(this, &HUDCounter::SetAmount);
}

void HUDCounter::SetAmount(double newAmount) {
    constexpr double CountingSeconds = 0.4;
    const bool hasGrown = newAmount > amount;
    amount = newAmount;
    counting.Kill();
    counting = Tween::To(this, &HUDCounter::shown, amount, CountingSeconds).OnStep(this, &HUDCounter::Write);
    if (!hasGrown || !icon || Tween::IsAnyRunning(icon.Get()))
        return;
    Tween::Punch(&icon->Object(), &SceneObject::LocalScale, &SceneObject::SetLocalScale, {0.2f, 0.2f, 0}, 0.3, 4)
        .SetOwner(icon.Get());
}

// The three digits that are read, and never more than there is: a price that reads the same can be paid.
static double RoundDown(double amount) {
    const double step = std::pow(10, std::max(std::floor(std::log10(std::abs(amount))) - 2, 0.0));
    return std::floor(amount / step) * step;
}

void HUDCounter::Write() {
    if (!info)
        return label->SetArgument(0, FormatNumber(shown, "N0", ' '));
    const bool isShort = info->format == Data::ParamFormat::PostfixNotation;
    label->SetArgument(0, info->FormatValue(isShort ? RoundDown(shown) : shown));
}

void HUDCounter::Describe(Description<HUDCounter>& d) {
    d.Bases<Component>();
    d.Authored<&HUDCounter::paramId, &HUDCounter::currency, &HUDCounter::label, &HUDCounter::icon>();
    d.Injected(&HUDCounter::params, &HUDCounter::trade);
}

} // namespace Game::UI
