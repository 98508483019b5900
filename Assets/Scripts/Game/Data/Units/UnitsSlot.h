// The kinds of units that have been presented to the player.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/runtime/OrderedMap.h"
#include "packages/persistence/Slot.h"

namespace Game::Data {

class UnitsSlot final : public Korvane::Persistence::Slot {
public:
    std::vector<UnitId*> GetPresentedUnitIds() const;
    bool IsPresented(const UnitId& unit) const { return presentedUnits.Contains(unit.Name()); }
    // False when it was presented already.
    bool SetPresented(const UnitId& unit);

    static void Describe(Engine::Description<UnitsSlot>& d);

private:
    Engine::OrderedSet<std::string> presentedUnits;
};

} // namespace Game::Data
