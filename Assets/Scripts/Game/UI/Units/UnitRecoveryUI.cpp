#include "Game/UI/Units/UnitRecoveryUI.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Units/CareInfos.h"
#include "Game/UI/Units/RecoveryModuleIndicator.h"
#include "Game/View/Units/UnitView.h"
#include "engine/canvas/Slider.h"

namespace Game::UI {

void UnitRecoveryUI::OnStart() {
    Controller::IParam* const recovery = unitView->Unit().TryGetParam(recoveryInfo->recoveryParam);
    if (progressBar && recovery) {
        progressBar->SetRange(0, float(unitView->RecoveryThreshold()));
        recovery->Watch(this, &UnitRecoveryUI::SetProgress);
    }
    const auto& modules = recoveryInfo->GetRecoveryModules(unitView->GetGroup());
    for (const Data::ModuleId* const module : modules)
        if (!location->Get(module).empty())
            recoveryModuleIndicator.Make(*recoveryModulesPlace)
                .Get<RecoveryModuleIndicator>()
                ->Init(*location, *module);
    Object().SetActive(recovery || !modules.empty());
}

void UnitRecoveryUI::SetProgress(double progress) {
    progressBar->SetValue(float(progress));
}

void UnitRecoveryUI::Describe(Engine::Description<UnitRecoveryUI>& d) {
    d.Bases<Component>();
    d.Authored<&UnitRecoveryUI::progressBar, &UnitRecoveryUI::recoveryModulesPlace,
               &UnitRecoveryUI::recoveryModuleIndicator>();
    d.Injected(&UnitRecoveryUI::recoveryInfo, &UnitRecoveryUI::location, &UnitRecoveryUI::unitView);
}

} // namespace Game::UI
