#include "Core/Modals/ModalsInfo.h"

#include "engine/runtime/Content.h"
#include "engine/scene/ObjectRecord.h"

namespace Core {

// "Templates/Modals/BankModal.json" -> "Modals/BankModal"
static std::string PathOf(const std::string& file) {
    return std::filesystem::path(file).lexically_relative("Templates").replace_extension().generic_string();
}

void ModalsInfo::OnEnable() {
    if (modals.empty())
        for (const std::string& file : Engine::Content::List("Templates/Modals", ".json"))
            if (const Engine::Template window(PathOf(file)); window != initialModal)
                modals.push_back(window);
    uniqueBehaviouredModals.clear();
    std::map<std::string, const Engine::Template*> namesakes;
    for (const Engine::Template& modal : modals) {
        const auto record = Engine::ObjectRecords::Load("Templates/" + modal.Path());
        for (const auto& [key, value] : record->Members()) {
            if (!Engine::ObjectRecords::IsComponent(key) || value.IsNull())
                continue;
            const bool isAlone = !value.IsList() || value.Items().size() == 1;
            const auto [place, isNew] = uniqueBehaviouredModals.try_emplace(key, &modal);
            if (!isNew || !isAlone)
                place->second = nullptr;
            if (isAlone && modal.Path().ends_with("/" + key))
                namesakes[key] = &modal;
        }
    }
    for (const auto& [behaviour, modal] : namesakes)
        uniqueBehaviouredModals[behaviour] = modal;
}

const Engine::Template* ModalsInfo::Find(const Engine::Class& behaviour) const {
    const auto found = uniqueBehaviouredModals.find(Engine::Class::ShortNameOf(behaviour.Type()));
    return found == uniqueBehaviouredModals.end() ? nullptr : found->second;
}

void ModalsInfo::Describe(Engine::Description<ModalsInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&ModalsInfo::initialModal, &ModalsInfo::modals, &ModalsInfo::modalsOrderMin,
               &ModalsInfo::modalsOrderDelta>();
}

} // namespace Core
