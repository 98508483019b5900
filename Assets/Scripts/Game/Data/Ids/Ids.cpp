#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

void ModuleIds::Describe(Engine::Description<ModuleIds>& d) {
    ScriptableEnum::Describe(d);
    d.Authored("root", &ModuleIds::root);
}

void ParamIds::Describe(Engine::Description<ParamIds>& d) {
    ScriptableEnum::Describe(d);
    d.Authored("moneySoft", &ParamIds::moneySoft);
    d.Authored("merge", &ParamIds::merge);
    d.Authored("level", &ParamIds::level);
    d.Authored("upgradeDuration", &ParamIds::upgradeDuration);
}

} // namespace Game::Data
