#include "Game/Controller/RegisterClasses.h"

#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Params/ParamTrader.h"
#include "Game/Data/RegisterClasses.h"

namespace Game::Controller {

void RegisterBonuses();
void RegisterEvents();
void RegisterQuests();
void RegisterResearch();
void RegisterSkins();
void RegisterTimeTravel();
void RegisterTraits();

void RegisterClasses() {
    Data::RegisterClasses();
    RegisterBonuses();
    RegisterEvents();
    RegisterQuests();
    RegisterResearch();
    RegisterSkins();
    RegisterTimeTravel();
    RegisterTraits();
    Engine::Class::Register<ControllerScope, LocationScope, ParamTrader>();
}

} // namespace Game::Controller
