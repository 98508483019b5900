#include "Core/RegisterCore.h"

#include "Core/Arithmetics/Sequences.h"
#include "engine/navigation/RegisterNavigation.h"
#include "packages/localization/RegisterLocalization.h"
#include "packages/persistence/RegisterPersistence.h"
#include "packages/publisher-services/KorvanePlugin.h"

namespace Core {

// Each folder makes its own classes known, in its Register.cpp.
void RegisterAds();
void RegisterAnalytics();
void RegisterAudio();
void RegisterDevice();
void RegisterModals();
void RegisterRemote();
void RegisterRewards();
void RegisterSceneTools();
void RegisterStats();
void RegisterTime();
void RegisterTrade();
void RegisterUI();

void RegisterCore() {
    Korvane::Localization::RegisterLocalization();
    Korvane::Persistence::RegisterPersistence();
    Korvane::Services::RegisterPublisherServices();
    Engine::RegisterNavigation();
    RegisterSequences();
    RegisterAds();
    RegisterAnalytics();
    RegisterAudio();
    RegisterDevice();
    RegisterModals();
    RegisterRemote();
    RegisterRewards();
    RegisterSceneTools();
    RegisterStats();
    RegisterTime();
    RegisterTrade();
    RegisterUI();
}

} // namespace Core
