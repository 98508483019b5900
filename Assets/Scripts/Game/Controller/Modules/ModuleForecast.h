// What windows say about a module before the player pays for it.
#pragma once

#include "Game/Data/Params/ParamEffect.h"

#include <vector>

namespace Game::Controller {

class IParam;
class ModuleController;

// What the module and its parts are good for: the parameters that they better at one level or another.
std::vector<Data::ParamId*> GetBenefits(const ModuleController& module);
// How much of a parameter there is more as soon as the module is built, with what stands in it from the beginning.
double GetFirstGain(const ModuleController& module, const Data::ParamId* id);
// What it takes to build the module: its time, its price, and what else it takes from the location.
std::vector<Data::ParamEffect> GetDemands(ModuleController& module);
// Whatever can allow or forbid an upgrade when it changes, money too.
std::vector<IParam*> FindRequirements(ModuleController& module);

struct ParamPreview {
    Data::ParamId* param;
    double now, next;
    bool isMultiplier = false; // the next one multiplies
};
// What the module gives at a level, and what at the level after it. Before the first level the first one counts.
std::vector<ParamPreview> Preview(const ModuleController& module, int level);
// How much of a parameter the module gives with all its parts, and how much when that part has risen by a level.
ParamPreview PreviewWhole(ModuleController& module, Data::ParamId& param, ModuleController* risingPart);

} // namespace Game::Controller
