/*
 * Changes the saved list of active bonuses and refuses to add one twice. Adding and removing alter
 * the list first, then mark the slot dirty and raise the event last, so listeners find the new
 * state.
 */
#include "Game/Data/Bonuses/BonusesSlot.h"

#include "engine/runtime/Format.h"

namespace Game::Data {

bool BonusesSlot::TryAddBonus(const BonusDescriptor& bonus) {
    if (std::ranges::count(bonuses, bonus))
        return false;
    bonuses.push_back(bonus);
    SetDirty();
    OnBonusAdded(bonus);
    return true;
}

void BonusesSlot::RemoveBonus(const BonusDescriptor& bonus) {
    const auto found = std::ranges::find(bonuses, bonus);
    if (found == bonuses.end())
        return;
    // Copied before the erase, which invalidates the iterator and may also change what the
    // argument refers to.
    const BonusDescriptor removed = *found;
    bonuses.erase(found);
    Engine::Log::Error("Remove - " + (removed.id ? removed.id->ToString() : removed.ToString()));
    SetDirty();
    OnBonusRemoved(removed);
}

void BonusesSlot::ClearBonuses() {
    bonuses.clear();
    SetDirty();
}

void BonusesSlot::Describe(Engine::Description<BonusesSlot>& d) {
    d.Bases<Slot>();
    d.Saved("bonuses", &BonusesSlot::bonuses);
}

} // namespace Game::Data
