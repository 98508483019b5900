// The active bonuses.
#pragma once

#include "Game/Data/Bonuses/Bonus.h"
#include "engine/runtime/Event.h"
#include "packages/persistence/Slot.h"

namespace Game::Data {

class BonusesSlot final : public Korvane::Persistence::Slot {
public:
    Engine::Event<BonusDescriptor> OnBonusAdded;
    Engine::Event<BonusDescriptor> OnBonusRemoved;

    // In the order in which they were added.
    const std::vector<BonusDescriptor>& GetBonuses() const { return bonuses; }
    // False when it is active already.
    bool TryAddBonus(const BonusDescriptor& bonus);
    void RemoveBonus(const BonusDescriptor& bonus);
    // Tells nobody.
    void ClearBonuses();

    static void Describe(Engine::Description<BonusesSlot>& d);

private:
    std::vector<BonusDescriptor> bonuses;
};

} // namespace Game::Data
