/*
 * Finds specializations by a scan over all entries, either from the module that one stands for or
 * from the module that can take it. Modules are compared as pointers, and results keep the order
 * of the enumeration.
 */
#include "Game/Data/Ids/SpecializationId.h"

namespace Game::Data {

SpecializationId* SpecializationIds::TryGetOf(const ModuleId* moduleId) {
    // A null moduleId finds the first entry that has no module set.
    const auto found = std::ranges::find(All(), moduleId, &SpecializationId::moduleId);
    return found == All().end() ? nullptr : *found;
}

// The entry behind None() gets no special treatment: it is in the result if its own target
// matches.
std::vector<SpecializationId*> SpecializationIds::TryGetFor(const ModuleId* targetModuleId) {
    std::vector<SpecializationId*> found;
    std::ranges::copy_if(All(), std::back_inserter(found),
                         [&](const SpecializationId* each) { return each->targetModuleId == targetModuleId; });
    return found;
}

void SpecializationId::Describe(Engine::Description<SpecializationId>& d) {
    Entry::Describe(d);
    d.Authored<&SpecializationId::targetModuleId, &SpecializationId::moduleId, &SpecializationId::necessityId,
               &SpecializationId::grayIcon, &SpecializationId::colorIcon>();
}

void SpecializationIds::Describe(Engine::Description<SpecializationIds>& d) {
    ScriptableEnum::Describe(d);
    d.Authored<&SpecializationIds::none>();
}

} // namespace Game::Data
