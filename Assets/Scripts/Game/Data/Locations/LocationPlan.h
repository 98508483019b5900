// Which modules a location's scene places, where, and with which parameters.
#pragma once

#include "Game/Data/Ids/Descriptors.h"

namespace Game::Data {

class LocationsInfo;
class ModuleInfo;
class ModulesInfo;

struct PlannedModule {
    ModuleDescriptor descriptor; // without an id where the scene's file doesn't say which module it is
    ModuleDescriptor parent;     // the Root for what stands on the location itself
    std::vector<ParamId*> params;
};

// As the location's view registers them: what a module stands in comes before it. None for a location without a scene.
std::vector<PlannedModule> ReadLocationPlan(LocationId& location, const LocationsInfo& locations,
                                            const ModulesInfo& modules);

// What a module keeps itself of all that its grades give: not the location's own parameters, nor the excluded ones.
std::vector<ParamId*> OwnParams(const ModuleInfo& module, const LocationsInfo& locations,
                                const std::vector<ParamId*>& excluded);

} // namespace Game::Data
