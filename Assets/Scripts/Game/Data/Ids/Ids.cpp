/*
 * Gives code the few entries that it must know by their role, such as the root module, from fields
 * of each enumeration's Instance(). Describe lists these fields as authored, so data decides which
 * entry plays a role; a field that is left unset gives null.
 */
#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

ModuleId* ModuleIds::Root() {
    return Instance().root;
}

void ModuleIds::Describe(Engine::Description<ModuleIds>& d) {
    ScriptableEnum::Describe(d);
    d.Authored<&ModuleIds::root>();
}

ParamId* ParamIds::MoneySoft() {
    return Instance().moneySoft;
}

ParamId* ParamIds::Merge() {
    return Instance().merge;
}

ParamId* ParamIds::Level() {
    return Instance().level;
}

ParamId* ParamIds::UpgradeDuration() {
    return Instance().upgradeDuration;
}

void ParamIds::Describe(Engine::Description<ParamIds>& d) {
    ScriptableEnum::Describe(d);
    d.Authored<&ParamIds::moneySoft, &ParamIds::merge, &ParamIds::level, &ParamIds::upgradeDuration>();
}

} // namespace Game::Data
