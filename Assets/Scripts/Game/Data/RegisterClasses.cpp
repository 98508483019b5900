#include "Game/Data/RegisterClasses.h"

#include "Game/Data/Ids/SpecializationId.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Modules/ParamResolvers.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/StyleInfo.h"
#include "Game/Data/Units/UnitsInfo.h"

namespace Game::Data {

void RegisterClasses() {
    using Engine::Class;
    Class::Register<UnitIds, ModuleIds, ParamIds, ParamsContainerIds, LocationIds, ItemIds, JobIds, IntentIds,
                    ChestsIds, UnitSkinIds, UnitsGroups, SpecializationIds>();
    Class::Register<ByNameResolver, ByContextResolver>();
    Class::Register<ParamsInfo, UnitsInfo, ModulesInfo, LocationsInfo, StyleInfo>();
}

} // namespace Game::Data
