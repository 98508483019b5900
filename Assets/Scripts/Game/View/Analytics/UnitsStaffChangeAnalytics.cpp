#include "Game/View/Analytics/UnitsStaffChangeAnalytics.h"

#include "Game/Controller/Analytics/AnalyticsController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Units/UnitInfo.h"

#include <algorithm>
#include <cmath>

namespace Game::View {

using Controller::UnitController;

bool UnitsStaffChangeAnalytics::IsCounted(const UnitController& unit) const {
    return std::ranges::find(group, unit.Info().Group()) != group.end();
}

void UnitsStaffChangeAnalytics::OnStart() {
    unitsController->OnUnitAdded.AddListener(this, [this](const UnitController* unit) {
        if (!IsCounted(*unit))
            return;
        const Data::ParamEffect* const price = unit->Info().enter.TryGet(Data::ParamIds::MoneySoft());
        analyticsController->LogEventFirebase("Employees_Add", {{"ID", unit->Info().unit->Name()},
                                                                {"Price", price ? std::abs(price->value) : 0},
                                                                {"Income", analyticsController->GetParam(paramId)}});
    });
    unitsController->OnUnitRemoved.AddListener(this, [this](const UnitController* unit) {
        if (IsCounted(*unit))
            analyticsController->LogEventFirebase(
                "Employees_Remove",
                {{"ID", unit->Info().unit->Name()}, {"Income", analyticsController->GetParam(paramId)}});
    });
}

void UnitsStaffChangeAnalytics::Describe(Engine::Description<UnitsStaffChangeAnalytics>& d) {
    d.Bases<Component>();
    d.Authored<&UnitsStaffChangeAnalytics::group, &UnitsStaffChangeAnalytics::paramId>();
    d.Injected(&UnitsStaffChangeAnalytics::unitsController, &UnitsStaffChangeAnalytics::analyticsController);
}

} // namespace Game::View
