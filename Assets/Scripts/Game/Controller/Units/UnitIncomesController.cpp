#include "Game/Controller/Units/UnitIncomesController.h"

#include "Core/Messenger/IMessageSender.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Units/UnitIncomeMessage.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitState.h"
#include "Game/Data/Units/UnitsInfo.h"

namespace Game::Controller {

using Data::ParamEffect;
using Data::ParamEffects;
using Data::UnitsGroup;

UnitIncomesController::UnitIncomesController(Data::UnitsInfo& info, IParamsContainer& params,
                                             Core::IMessageSender<Data::GameMessage>& gameMessenger)
    : Controller(info), params(params), gameMessenger(gameMessenger) {}

UnitIncomesController::~UnitIncomesController() = default;

void UnitIncomesController::Enter(const UnitController& unit) {
    const UnitsGroup* const group = unit.Info().Group();
    const ParamEffects enter = RaisedByIncome(unit.Info().enter);
    params.AddEffects(unit.Descriptor().ToString(), enter);
    Stay(unit);
    Tell(group ? Info().TryGetEnterMessage(*group) : nullptr, enter);
}

void UnitIncomesController::Stay(const UnitController& unit) {
    params.AddEffects(unit.Descriptor().ToString(), StayEffects(unit));
}

// Who runs off after a brawl or is carried away has nothing to be thankful for.
void UnitIncomesController::Leave(const UnitController& unit, bool isSilent) {
    const std::string& source = unit.Descriptor().ToString();
    const UnitsGroup* const group = unit.Info().Group();
    const ParamEffects exit = ExitEffects(unit);
    params.RemoveEffects(source, StayEffects(unit));
    if (isSilent || unit.State()->IsRecruits())
        return;
    params.AddEffects(source, exit);
    Tell(group ? Info().TryGetExitMessage(*group) : nullptr, exit);
}

void UnitIncomesController::AddExitRate(const ParamEffect& rate) {
    exitRates.push_back(rate);
}

void UnitIncomesController::RemoveExitRate(const ParamEffect& rate) {
    const auto found = std::ranges::find(exitRates, rate);
    if (found != exitRates.end())
        exitRates.erase(found);
}

// A stay changes the location. What the location doesn't know but the unit does is the unit's own: its strength.
ParamEffects UnitIncomesController::StayEffects(const UnitController& unit) const {
    std::vector<ParamEffect> effects(unit.Info().stay.begin(), unit.Info().stay.end());
    std::erase_if(effects, [&](const ParamEffect& effect) {
        return !params.TryGetParam(effect.param) && unit.TryGetParam(effect.param);
    });
    return effects;
}

// What multiplies the location's hourly income multiplies what units pay, too. They pay no less than the location earns
// in so many hours.
ParamEffects UnitIncomesController::RaisedByIncome(const ParamEffects& effects, double hours) const {
    std::vector<ParamEffect> raised(effects.begin(), effects.end());
    for (ParamEffect& effect : raised) {
        const auto* const generator = dynamic_cast<const ParamAccumulator*>(
            params.TryGetLinkedParam(effect.param, Data::LinkedParamPurpose::Generator));
        if (!params.TryGetParam(effect.param) || !generator)
            continue;
        if (generator->HasMultiplier())
            effect.value *= generator->Multiplier();
        if (hours > 0)
            effect.value = std::max(effect.value, hours * generator->Value());
    }
    return raised;
}

ParamEffects UnitIncomesController::ExitEffects(const UnitController& unit) const {
    const auto* const kind = unit.Info().idInfo;
    const ParamEffects exit = RaisedByIncome(unit.Info().exit, kind ? kind->exitHours : 0);
    if (exitRates.empty())
        return exit;
    double rate = 1;
    for (const ParamEffect& each : exitRates)
        rate += each.value;
    std::vector<ParamEffect> rated(exit.begin(), exit.end());
    for (ParamEffect& effect : rated)
        if (effect.param == exitRates.front().param)
            effect.value *= rate;
    return rated;
}

void UnitIncomesController::Tell(Data::UnitIncomeMessage* message, const ParamEffects& effects) {
    const ParamEffect* const income = effects.TryGet(Data::ParamIds::MoneySoft());
    if (!message || !income)
        return;
    message->amount = income->value;
    gameMessenger.Send(*message);
}

} // namespace Game::Controller
