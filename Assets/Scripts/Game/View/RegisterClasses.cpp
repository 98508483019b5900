#include "Game/View/RegisterClasses.h"

#include "Game/Controller/RegisterClasses.h"
#include "Game/View/VisualScripting/RegisterVisualScripting.h"
#include "engine/runtime/RegisterFolder.h"

namespace Game::View {

void RegisterClasses() {
    Controller::RegisterClasses();
    VisualScripting::RegisterVisualScripting();
    REGISTER_FOLDER(Analytics);
    REGISTER_FOLDER(Battles);
    REGISTER_FOLDER(Camera);
    REGISTER_FOLDER(Effects);
    REGISTER_FOLDER(Garbage);
    REGISTER_FOLDER(Interactions);
    REGISTER_FOLDER(Items);
    REGISTER_FOLDER(Locations);
    REGISTER_FOLDER(Looks);
    REGISTER_FOLDER(Modules);
    REGISTER_FOLDER(Notifications);
    REGISTER_FOLDER(Profiles);
    REGISTER_FOLDER(Units);
}

} // namespace Game::View
