// What is saved of the units that belong to a location.
#pragma once

#include "Game/Data/Units/UnitState.h"

namespace Game::Data {

class UnitsRecord {
public:
    Korvane::Helpers::ReactiveDictionary<UnitDescriptor, UnitState> units;
    Korvane::Helpers::ReactiveValue<bool> isInitialUnitsGiven;
    Korvane::Helpers::ReactiveValue<bool> hasQuarrelled; // with the guards, for fun

    static void Describe(Engine::Description<UnitsRecord>& d);
};

} // namespace Game::Data
