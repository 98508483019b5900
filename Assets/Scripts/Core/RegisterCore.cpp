#include "Core/RegisterCore.h"

#include "Core/Arithmetics/Sequences.h"
#include "engine/navigation/RegisterNavigation.h"
#include "engine/runtime/RegisterFolder.h"
#include "packages/localization/RegisterLocalization.h"
#include "packages/persistence/RegisterPersistence.h"
#include "packages/publisher-services/KorvanePlugin.h"

namespace Core {

void RegisterCore() {
    Korvane::Localization::RegisterLocalization();
    Korvane::Persistence::RegisterPersistence();
    Korvane::Services::RegisterPublisherServices();
    Engine::RegisterNavigation();
    RegisterSequences();
    REGISTER_FOLDER(Ads);
    REGISTER_FOLDER(Analytics);
    REGISTER_FOLDER(Audio);
    REGISTER_FOLDER(Device);
    REGISTER_FOLDER(Modals);
    REGISTER_FOLDER(Remote);
    REGISTER_FOLDER(Rewards);
    REGISTER_FOLDER(SceneTools);
    REGISTER_FOLDER(Stats);
    REGISTER_FOLDER(Time);
    REGISTER_FOLDER(Trade);
    REGISTER_FOLDER(UI);
}

} // namespace Core
