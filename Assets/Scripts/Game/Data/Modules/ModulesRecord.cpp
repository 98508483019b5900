/*
 * Changes which specialization a module has and names the keys under which a location's module
 * state is saved. A module without a specialization has no entry at all.
 */
#include "Game/Data/Modules/ModulesRecord.h"

namespace Game::Data {

void ModulesRecord::SetSpecialization(const ModuleDescriptor& module, const SpecializationId& specialization) {
    // Runs in either case: for None it is the whole work. None is recognized by its address, so
    // callers must pass that very object.
    specializedModules.Remove(module);
    // A new Value replaces the old one, so whoever holds the old one doesn't see the change there
    // and must watch the dictionary.
    if (&specialization != SpecializationIds::None())
        specializedModules.Add(module, std::make_shared<Value<std::string>>(specialization.Name()));
}

// These keys are part of the save format. A changed spelling or case would no longer match what
// existing saves contain.
void ModulesRecord::Describe(Engine::Description<ModulesRecord>& d) {
    d.Saved("ModuleUpgradeDurationRemain", &ModulesRecord::moduleUpgradeDurationRemain);
    d.Saved("ModuleParams", &ModulesRecord::moduleParams);
    d.Saved("specializedModules", &ModulesRecord::specializedModules);
}

} // namespace Game::Data
