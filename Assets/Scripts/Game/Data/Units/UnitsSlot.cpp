/*
 * Keeps the presented kinds as a saved set of names and turns them back into ids on request.
 */
#include "Game/Data/Units/UnitsSlot.h"

namespace Game::Data {

std::vector<UnitId*> UnitsSlot::GetPresentedUnitIds() const {
    std::vector<UnitId*> ids;
    // A name that matches no known kind is passed over here but stays in the set.
    for (const std::string& name : presentedUnits)
        if (UnitId* const id = UnitIds::TryGet(name))
            ids.push_back(id);
    return ids;
}

bool UnitsSlot::SetPresented(const UnitId& unit) {
    if (!presentedUnits.Add(unit.Name()))
        return false;
    // Reached only for a new name, so repeated calls don't mark the slot as changed.
    SetDirty();
    return true;
}

void UnitsSlot::Describe(Engine::Description<UnitsSlot>& d) {
    d.Bases<Slot>();
    d.Saved("presentedUnits", &UnitsSlot::presentedUnits);
}

} // namespace Game::Data
