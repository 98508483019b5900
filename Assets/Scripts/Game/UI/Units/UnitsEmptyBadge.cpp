#include "Game/UI/Units/UnitsEmptyBadge.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"

#include <algorithm>

namespace Game::UI {

using Controller::ModuleController;

void UnitsEmptyBadge::OnStart() {
    Badge::OnStart();
    unitInfos = units->Info().Get(&location->Id(), *group);
    units->OnUnitAdded.AddListener(this, &UnitsEmptyBadge::CheckUnits);
    units->OnUnitRemoved.AddListener(this, &UnitsEmptyBadge::CheckUnits);
    for (const auto& info : unitInfos)
        for (ModuleController* const module : location->Get(info->HomeModuleId()))
            module->IsOwned().OnChanged.AddListener(this, &UnitsEmptyBadge::CheckUnits);
    CheckUnits();
}

void UnitsEmptyBadge::CheckUnits() {
    const auto isMissing = [this](const auto& info) {
        const auto isOwned = [](ModuleController* module) { return module->IsOwned().Value(); };
        return info->amountMax > 0 && units->GetCountAll(info->unit) == 0 &&
               std::ranges::any_of(location->Get(info->HomeModuleId()), isOwned);
    };
    SetMissed(int(std::ranges::count_if(unitInfos, isMissing)));
}

void UnitsEmptyBadge::Describe(Engine::Description<UnitsEmptyBadge>& d) {
    d.Bases<Badge>();
    d.Authored<&UnitsEmptyBadge::group>();
    d.Injected(&UnitsEmptyBadge::location, &UnitsEmptyBadge::units);
}

} // namespace Game::UI
