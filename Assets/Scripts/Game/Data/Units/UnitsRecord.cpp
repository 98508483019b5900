/*
 * Binds the record's fields to the names they are saved under; existing saves depend on these
 * strings.
 */
#include "Game/Data/Units/UnitsRecord.h"

namespace Game::Data {

void UnitsRecord::Describe(Engine::Description<UnitsRecord>& d) {
    d.Saved("Units", &UnitsRecord::units);
    d.Saved("IsInitialUnitsGiven", &UnitsRecord::isInitialUnitsGiven);
    d.Saved("HasQuarrelled", &UnitsRecord::hasQuarrelled);
}

} // namespace Game::Data
