#include "Game/Data/RegisterClasses.h"

#include "Core/RegisterCore.h"
#include "Game/Data/AnalyticsInfo.h"
#include "Game/Data/BuildInfo.h"
#include "Game/Data/DataScope.h"
#include "Game/Data/StyleInfo.h"
#include "engine/runtime/RegisterFolder.h"

namespace Game::Data {

using Engine::Class;

void RegisterClasses() {
    Core::RegisterCore();
    REGISTER_FOLDER(Arena);
    REGISTER_FOLDER(Bonuses);
    REGISTER_FOLDER(Boosts);
    REGISTER_FOLDER(Decorations);
    REGISTER_FOLDER(Events);
    REGISTER_FOLDER(Garbage);
    REGISTER_FOLDER(Ids);
    REGISTER_FOLDER(Items);
    REGISTER_FOLDER(Locations);
    REGISTER_FOLDER(Merge);
    REGISTER_FOLDER(Modules);
    REGISTER_FOLDER(Muster);
    REGISTER_FOLDER(Necessities);
    REGISTER_FOLDER(Params);
    REGISTER_FOLDER(Profiles);
    REGISTER_FOLDER(Quests);
    REGISTER_FOLDER(RemoteBalance);
    REGISTER_FOLDER(Research);
    REGISTER_FOLDER(Schedule);
    REGISTER_FOLDER(Skins);
    REGISTER_FOLDER(Units);
    Class::Register<AnalyticsInfo, DataScope, BuildInfo, StyleInfo>();
}

} // namespace Game::Data
