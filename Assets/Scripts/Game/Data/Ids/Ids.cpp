#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

void ModuleIds::Describe(Engine::Description<ModuleIds>& d) {
    ScriptableEnum::Describe(d);
    d.Authored<&ModuleIds::root>();
}

void ParamIds::Describe(Engine::Description<ParamIds>& d) {
    ScriptableEnum::Describe(d);
    d.Authored<&ParamIds::moneySoft, &ParamIds::merge, &ParamIds::level, &ParamIds::upgradeDuration>();
}

} // namespace Game::Data
