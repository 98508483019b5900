#include "packages/persistence/SlotsFactory.h"

#include "engine/runtime/Log.h"
#include "packages/persistence/NameUtility.h"

namespace Korvane::Persistence {

void SlotsFactory::Add(Kinds& kinds, const Engine::Class& type) {
    if (!kinds.Add(NameUtility::UnifyType(type.Name()), &type).second)
        throw std::invalid_argument("The slot kind " + type.Name() + " is registered already.");
}

std::vector<const Engine::Class*> SlotsFactory::TypesOf(const Kinds& kinds) {
    std::vector<const Engine::Class*> types;
    for (const auto& [name, type] : kinds)
        types.push_back(type);
    return types;
}

std::shared_ptr<Slot> SlotsFactory::Create(std::string_view slotTypeName, const std::string& name) const {
    const std::string kind = NameUtility::UnifyType(slotTypeName);
    const std::string slotName = NameUtility::UnifySlot(slotTypeName, name);
    const bool isNamed = slotName != kind;
    const Engine::Class* const* const type = (isNamed ? named : unique).Find(kind);
    if (!type) {
        Engine::Log::Error(kind + " is not registered as " + (isNamed ? "named" : "unique") +
                           " Slot in Korvane.Persistence.SlotsFactory");
        return nullptr;
    }
    const std::shared_ptr<Slot> slot = (*type)->Create<Slot>();
    slot->SetName(slotName);
    slot->version = version;
    slot->Reinit();
    return slot;
}

} // namespace Korvane::Persistence
