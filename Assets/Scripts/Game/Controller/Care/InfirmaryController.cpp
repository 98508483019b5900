#include "Game/Controller/Care/InfirmaryController.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Necessities/NecessitiesController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Units/CareInfos.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitState.h"
#include "packages/helpers/Extensions/ExtensionsList.h"
#include "packages/helpers/Utils/Const.h"

namespace Game::Controller {

InfirmaryController::InfirmaryController(Data::InfirmaryInfo& info, LocationController& location,
                                         NecessitiesController& necessities, const Data::RecoveryInfo& recovery)
    : Controller(info), location(location), necessities(necessities), recovery(recovery) {}

Engine::Task<> InfirmaryController::StartAsync(Engine::CancellationToken) {
    if (!location.IsRegistrationFinished())
        co_await location.OnRegistrationFinished.Next();
    infirmaryModules = location.Get(Info().infirmaryModule);
    if (infirmaryModules.empty())
        co_return;
    necessities.OnUnitNecessityAdded.AddListener(this, &InfirmaryController::ListenUnitNecessity);
    for (const auto& [unit, necessity] : necessities.UnitNecessities())
        ListenUnitNecessity(necessity.get());
}

bool InfirmaryController::IsCritical(const UnitController& unit) const {
    const auto* const necessity = necessities.UnitNecessities().Find(&unit);
    return necessity && (*necessity)->IsCritical(Info().sickParam);
}

void InfirmaryController::ListenUnitNecessity(UnitNecessity* necessity) {
    UnitController& unit = necessity->Unit();
    if (unit.State()->GetModuleDescriptor().id == Info().infirmaryModule)
        FallIllAgain(*necessity);
    if (IsHealed(unit))
        return;
    necessity->OnCritical.AddListener(this, [this, necessity](Data::ParamId* id, bool isCritical) {
        Data::UnitState& state = *necessity->Unit().State();
        if (isCritical && id == Info().sickParam && !necessity->IsFatal(id) && !state.HasModule())
            state.SetModule(Korvane::Helpers::GetRandom(infirmaryModules)->Descriptor());
    });
}

// So that the treatment goes on after a restart.
void InfirmaryController::FallIllAgain(const UnitNecessity& necessity) const {
    for (const auto& [info, param] : necessity.Necessities())
        if (info->param == Info().sickParam) {
            const float least = info->thresholdCritical * Korvane::Helpers::Const::GoldenInv;
            param->Set(least + Engine::Random::Value() * (info->thresholdCritical - least));
            return;
        }
}

bool InfirmaryController::IsHealed(const UnitController& unit) const {
    const IParam* const recovered = unit.TryGetParam(recovery.recoveryParam);
    return recovered && *recovered >= unit.Info().StayParamThreshold();
}

} // namespace Game::Controller
