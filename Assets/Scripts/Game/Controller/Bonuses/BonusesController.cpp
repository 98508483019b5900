#include "Game/Controller/Bonuses/BonusesController.h"

#include "Core/Reactive/TemporalValue.h"
#include "Game/Data/Bonuses/BonusesSlot.h"
#include "engine/runtime/Format.h"
#include "packages/helpers/Events/ExtensionsEngineEvent.h"

namespace Game::Controller {

using Data::Bonus;
using Data::BonusDescriptor;

BonusesController::BonusesController(Data::BonusesSlot& slot, Engine::Scope& scope) : slot(slot), scope(scope) {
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

std::vector<IBonusController*> BonusesController::ActiveBonuses() const {
    std::vector<IBonusController*> controllers;
    for (const auto& [bonus, controller] : activeBonuses)
        controllers.push_back(controller.get());
    return controllers;
}

} // namespace Game::Controller
