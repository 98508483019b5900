#include "Game/Data/RegisterClasses.h"

#include "Core/RegisterCore.h"
#include "Game/Data/AnalyticsInfo.h"
#include "Game/Data/BuildInfo.h"
#include "Game/Data/DataScope.h"
#include "Game/Data/StyleInfo.h"

namespace Game::Data {

using Engine::Class;

// Each folder makes its own classes known, in its Register.cpp.
void RegisterArena();
void RegisterBonuses();
void RegisterBoosts();
void RegisterDecorations();
void RegisterEvents();
void RegisterGarbage();
void RegisterIds();
void RegisterItems();
void RegisterLocations();
void RegisterMerge();
void RegisterModules();
void RegisterMuster();
void RegisterNecessities();
void RegisterParams();
void RegisterProfiles();
void RegisterQuests();
void RegisterRemoteBalance();
void RegisterResearch();
void RegisterSchedule();
void RegisterSkins();
void RegisterUnits();

void RegisterClasses() {
    Core::RegisterCore();
    RegisterArena();
    RegisterBonuses();
    RegisterBoosts();
    RegisterDecorations();
    RegisterEvents();
    RegisterGarbage();
    RegisterIds();
    RegisterItems();
    RegisterLocations();
    RegisterMerge();
    RegisterModules();
    RegisterMuster();
    RegisterNecessities();
    RegisterParams();
    RegisterProfiles();
    RegisterQuests();
    RegisterRemoteBalance();
    RegisterResearch();
    RegisterSchedule();
    RegisterSkins();
    RegisterUnits();
    Class::Register<AnalyticsInfo, DataScope, BuildInfo, StyleInfo>();
}

} // namespace Game::Data
