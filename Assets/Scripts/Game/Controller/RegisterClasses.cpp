#include "Game/Controller/RegisterClasses.h"

#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Params/ParamTrader.h"
#include "Game/Data/RegisterClasses.h"
#include "engine/runtime/RegisterFolder.h"

namespace Game::Controller {

void RegisterClasses() {
    Data::RegisterClasses();
    REGISTER_FOLDER(Bonuses);
    REGISTER_FOLDER(Events);
    REGISTER_FOLDER(Quests);
    REGISTER_FOLDER(Research);
    REGISTER_FOLDER(Skins);
    REGISTER_FOLDER(TimeTravel);
    REGISTER_FOLDER(Traits);
    Engine::Class::Register<ControllerScope, LocationScope, ParamTrader>();
}

} // namespace Game::Controller
