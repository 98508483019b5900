#include "Game/Data/RegisterClasses.h"

#include "Game/Data/Bonuses/Bonus.h"
#include "Game/Data/BuildInfo.h"
#include "Game/Data/DataScope.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Modules/ParamResolvers.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Quests/RegisterQuests.h"
#include "Game/Data/Schedule/ScheduleInfo.h"
#include "Game/Data/StyleInfo.h"
#include "Game/Data/Units/CareInfos.h"
#include "Game/Data/Units/IntentsInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "Game/Data/Units/VisitingInfo.h"

namespace Game::Data {

void RegisterProfiles();

void RegisterClasses() {
    RegisterProfiles();
    using Engine::Class;
    Class::Register<UnitIds, ModuleIds, ParamIds, ParamsContainerIds, LocationIds, ItemIds, JobIds, IntentIds,
                    ChestsIds, UnitSkinIds, UnitsGroups, SpecializationIds, Bonuses>();
    Class::Register<DataScope, MoneyParam, ByNameResolver, ByContextResolver>();
    RegisterQuests();
    Class::Register<BuildInfo, ParamsInfo, UnitsInfo, ModulesInfo, LocationsInfo, ScheduleInfo, NecessitiesInfo,
                    ItemsInfo, IntentsInfo, VisitingInfo, StyleInfo, RecoveryInfo, InfirmaryInfo, IsolatorInfo,
                    FoodInfo>();
}

} // namespace Game::Data
