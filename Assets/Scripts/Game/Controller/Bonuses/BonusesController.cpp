#include "Game/Controller/Bonuses/BonusesController.h"

#include "Core/Reactive/TemporalValue.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Data/Bonuses/BonusKinds.h"
#include "Game/Data/Bonuses/BonusesSlot.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "engine/runtime/Format.h"
#include "packages/helpers/Events/ExtensionsEngineEvent.h"

namespace Game::Controller {

using Data::Bonus;
using Data::BonusDescriptor;

BonusesController::BonusesController(Data::BonusesSlot& slot, const IParamsContainer& params, Engine::Scope& scope)
    : slot(slot), params(params), scope(scope) {
    Korvane::Helpers::AddListener(slot.OnBonusAdded, this, &BonusesController::CreateController,
                                  std::vector(slot.GetBonuses()));
    slot.OnBonusRemoved.AddListener(this, &BonusesController::DisposeController);
}

void BonusesController::Activate(Bonus& bonus) {
    const Core::TemporalValue isNew(startInfo.isNew, true);
    slot.TryAddBonus(BonusDescriptor(&bonus));
}

void BonusesController::CreateController(const BonusDescriptor& descriptor) {
    Bonus* const bonus = descriptor.id;
    if (!bonus)
        return; // one that the game doesn't have any more
    Engine::Log::Info(Engine::Format("Bonuses: activating {1} {0}", bonus->Name(), startInfo.isNew ? "new" : "old"));
    Engine::Scope child(&scope);
    child.Instance(*bonus);
    child.Value(startInfo);
    const std::shared_ptr<IBonusController> controller = BonusFactory::Resolve(child);
    activeBonuses.Set(bonus, controller);
    OnActivated(controller.get());
}

void BonusesController::RemoveBonus(Bonus& bonus) {
    if (IsActive(bonus))
        slot.RemoveBonus(BonusDescriptor(&bonus));
}

void BonusesController::DisposeController(const BonusDescriptor& descriptor) {
    const auto* const active = activeBonuses.Find(descriptor.id);
    if (!active)
        return;
    const std::shared_ptr<IBonusController> controller = *active;
    activeBonuses.Remove(descriptor.id);
    if (controller)
        controller->Dispose();
}

void BonusesController::TestClearBonuses() {
    slot.ClearBonuses();
    activeBonuses.Clear();
}

double BonusesController::GetGain(const Bonus& bonus, bool isLasting) const {
    double others = 1;
    if (dynamic_cast<const Data::IncomeBonus*>(&bonus))
        others = OtherIncome(bonus, isLasting);
    else if (!isLasting && dynamic_cast<const Data::GuestExitIncomeBonus*>(&bonus))
        for (const auto* const other : Get<Data::GuestExitIncomeBonus>())
            others += other == &bonus ? 0 : other->Effect().value;
    return bonus.Number() / others;
}

// How many times its plain income the location has without that bonus.
double BonusesController::OtherIncome(const Bonus& bonus, bool isLasting) const {
    const auto* const income = dynamic_cast<const ParamAccumulator*>(
        params.TryGetLinkedParam(Data::ParamIds::MoneySoft(), Data::LinkedParamPurpose::Generator));
    if (!isLasting && income) {
        const double* const own = income->FindMultiplier(bonus.Name());
        return income->Multiplier() - (own ? *own : 0);
    }
    double times = 1;
    for (const auto* const other : Get<Data::IncomeBonus>())
        times += other->IsManager() && other != &bonus ? double(other->Rate()) : 0;
    return times;
}

std::vector<IBonusController*> BonusesController::ActiveBonuses() const {
    std::vector<IBonusController*> controllers;
    for (const auto& [bonus, controller] : activeBonuses)
        controllers.push_back(controller.get());
    return controllers;
}

} // namespace Game::Controller
