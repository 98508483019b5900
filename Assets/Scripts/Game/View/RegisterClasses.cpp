#include "Game/View/RegisterClasses.h"

#include "Game/Controller/RegisterClasses.h"
#include "Game/View/VisualScripting/RegisterVisualScripting.h"

namespace Game::View {

// Each folder makes its own classes known, in its Register.cpp.
void RegisterAnalytics();
void RegisterBattles();
void RegisterCamera();
void RegisterEffects();
void RegisterGarbage();
void RegisterInteractions();
void RegisterItems();
void RegisterLocations();
void RegisterLooks();
void RegisterModules();
void RegisterNotifications();
void RegisterProfiles();
void RegisterUnits();

void RegisterClasses() {
    Controller::RegisterClasses();
    VisualScripting::RegisterVisualScripting();
    RegisterAnalytics();
    RegisterBattles();
    RegisterCamera();
    RegisterEffects();
    RegisterGarbage();
    RegisterInteractions();
    RegisterItems();
    RegisterLocations();
    RegisterLooks();
    RegisterModules();
    RegisterNotifications();
    RegisterProfiles();
    RegisterUnits();
}

} // namespace Game::View
