#include "Game/UI/Params/ParamLegendUI.h"
#include "Game/UI/Params/ParamUI.h"
#include "Game/UI/Params/ParamUITarget.h"
#include "Game/UI/Params/ParamsUITargetProvider.h"

namespace Game::UI {

using Engine::Class;

void RegisterParams() {
    Class::Register<ParamUI, ParamLegendUI, ParamUITarget, ParamsUITargetProvider>();
}

} // namespace Game::UI
