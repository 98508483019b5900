/*
 * Makes the module components known to the engine's class registry, and one method to its
 * operations, all in a single function. A new component of this kind is added to the list there,
 * together with its header above.
 */
#include "Game/View/Modules/ActorAnimationParam.h"
#include "Game/View/Modules/ConstructableModule.h"
#include "Game/View/Modules/JobRequireModuleMessage.h"
#include "Game/View/Modules/ModuleAnimatorController.h"
#include "Game/View/Modules/ModuleArea.h"
#include "Game/View/Modules/ModuleParamsContainer.h"
#include "Game/View/Modules/ModuleParamsEffector.h"
#include "Game/View/Modules/ModuleSpecializations.h"
#include "Game/View/Modules/ModuleView.h"
#include "Game/View/Modules/ParamsContainer.h"
#include "Game/View/Modules/UpgradableModule.h"
#include "Game/View/Modules/UsableModule.h"
#include "Game/View/Modules/UsageRequireSubModuleMessage.h"
#include "Game/View/Modules/UsageRequireUnit.h"
#include "Game/View/Modules/UsageRequireUnitMessage.h"
#include "engine/scene/Operations.h"

namespace Game::View {

using Engine::Class;
using Engine::Operations;

void RegisterModules() {
    // ModuleViewEntity isn't listed: its constructor is protected, and ModuleView takes in its
    // description as a base.
    Class::Register<ModuleView, ModuleSpecializations, UpgradableModule, ConstructableModule, ParamsContainer,
                    ModuleParamsContainer, UsableModule, UsageRequireUnit, ActorAnimationParam, ModuleParamsEffector,
                    ModuleArea, UsageInfo, JobRequireModuleMessage, UsageRequireUnitMessage,
                    UsageRequireSubModuleMessage, ModuleAnimatorController>();
    // Events in files call the method by this text, so the two must change together. It needs no
    // argument, since it reads the level itself.
    Operations::Register("PlayEffect", &ModuleView::PlayEffect);
}

} // namespace Game::View
