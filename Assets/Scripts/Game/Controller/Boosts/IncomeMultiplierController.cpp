#include "Game/Controller/Boosts/IncomeMultiplierController.h"

#include "Core/Time/TimeController.h"
#include "Game/Controller/Bonuses/BonusesController.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Data/Bonuses/BonusKinds.h"
#include "Game/Data/Boosts/IncomeMultiplierInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "engine/runtime/Quitting.h"
#include "packages/helpers/Events/ExtensionsEngineEvent.h"

namespace Game::Controller {

static Data::ParamId* IncomeOf(const Data::ParamsInfo& infos) {
    Data::ParamId* const money = Data::ParamIds::MoneySoft();
    const Data::ParamInfo* const info = infos.TryGet(money);
    Data::ParamId* const generator = info ? info->TryGet(Data::LinkedParamPurpose::Generator) : nullptr;
    return generator ? generator : money;
}

IncomeMultiplierController::IncomeMultiplierController(const Data::IncomeMultiplierInfo& info,
                                                       Core::TimeController& time, IParamsContainer& params,
                                                       BonusesController& bonuses)
    : info(info), time(time), params(params),
      bonuses(bonuses), effect{IncomeOf(params.ParamsInfo()), true, double(info.Multiplier())} {
    if (IParam* const income = params.TryGetParam(effect.param))
        income->OnChanged.AddListener(this, &IncomeMultiplierController::UpdateGain);
    UpdateGain();
    time.ListenTimerStart(TimerId, {this, &IncomeMultiplierController::ApplyEffect}, false);
    time.ListenTimerExpire(TimerId, {this, &IncomeMultiplierController::DiscardEffect}, false);
    Korvane::Helpers::AddListener(bonuses.OnActivated, this, &IncomeMultiplierController::OnBonus,
                                  bonuses.ActiveBonuses());
}

void IncomeMultiplierController::AddTime() {
    time.SetTimer(TimerId, info.DurationPart(), true, Core::TimerOverride::Sum);
    time.SetTimer(TimerId, info.DurationBase(), true, Core::TimerOverride::Min);
    OnAddedMultiplierTime(info.DurationPart());
}

// When the game ends the player still has his bonus, and what is left of the windows would hear of another income.
void IncomeMultiplierController::Dispose() {
    if (Engine::Quitting::HasBegun())
        return;
    Disable();
    bonuses.OnActivated.RemoveListeners(this);
}

void IncomeMultiplierController::UpdateGain() {
    const auto* const income = dynamic_cast<const ParamAccumulator*>(params.TryGetParam(effect.param));
    const double boost = managers > 0 ? managers : effect.value;
    double without = income ? income->Multiplier() : 1;
    if (income && (managers > 0 || income->FindMultiplier(EffectSource)))
        without -= boost;
    gain.Set(float(1 + boost / without));
}

void IncomeMultiplierController::ApplyEffect() {
    params.AddEffect(EffectSource, effect);
    currentMultiplier.Set(info.Multiplier());
}

void IncomeMultiplierController::DiscardEffect() {
    params.RemoveEffect(EffectSource, effect);
    currentMultiplier.Set(1);
}

void IncomeMultiplierController::OnBonus(IBonusController* bonus) {
    const auto* const income = bonus ? dynamic_cast<const Data::IncomeBonus*>(&bonus->Info()) : nullptr;
    if (!income || !income->IsManager())
        return;
    Disable();
    managers += double(income->Rate());
    UpdateGain();
}

void IncomeMultiplierController::Disable() {
    DiscardEffect();
    isActive.Set(false);
    time.ForgetTimerStart(TimerId, {this, &IncomeMultiplierController::ApplyEffect});
    time.ForgetTimerExpire(TimerId, {this, &IncomeMultiplierController::DiscardEffect});
}

} // namespace Game::Controller
