#include "Game/UI/Modules/ConstructionOverlay.h"
#include "Game/UI/Modules/IncomeGains.h"
#include "Game/UI/Modules/ModuleConstructionModal.h"
#include "Game/UI/Modules/ModuleOverlays.h"
#include "Game/UI/Modules/ModuleToggle.h"
#include "Game/UI/Modules/ModuleUI.h"
#include "Game/UI/Modules/ModuleUpgradeModal.h"
#include "Game/UI/Modules/StaffLimitWarning.h"
#include "Game/UI/Modules/UpgradeModuleButton.h"

namespace Game::UI {

using Engine::Class;

void RegisterModules() {
    Class::Register<ModuleUpgradeModal, ModuleConstructionModal, ModuleToggle, ModuleUI, StaffLimitWarning,
                    UpgradeModuleButton, ModuleOverlays, ConstructionOverlay, IncomeGains>();
}

} // namespace Game::UI
