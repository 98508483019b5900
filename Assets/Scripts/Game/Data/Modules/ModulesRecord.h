// What is saved of a location's modules.
#pragma once

#include "Game/Data/Ids/Descriptors.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "packages/helpers/Reactive/ReactiveDictionary.h"

namespace Game::Data {

class ModulesRecord {
public:
    template <class T>
    using Value = Korvane::Helpers::ReactiveValue<T>;
    template <class V>
    using ByModule = Korvane::Helpers::ReactiveDictionary<ModuleDescriptor, V>;

    ByModule<Value<float>> moduleUpgradeDurationRemain; // seconds
    // Two levels: first the module, then the parameter within it.
    ByModule<Korvane::Helpers::ReactiveDictionary<ParamDescriptor, Value<double>>> moduleParams;
    // Gives out the dictionary as const, so that entries are added and removed through
    // SetSpecialization, which keeps modules with None out.
    const ByModule<Value<std::string>>& SpecializedModules() const { return specializedModules; }
    // Stores the name of the specialization as a string, not a reference to it. None removes the
    // entry.
    void SetSpecialization(const ModuleDescriptor& module, const SpecializationId& specialization);

    static void Describe(Engine::Description<ModulesRecord>& d);

private:
    ByModule<Value<std::string>> specializedModules;
};

} // namespace Game::Data
