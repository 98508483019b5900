#include "Game/Data/Research/ModuleResearchInfo.h"

#include "Core/Extensions/ColorExtensions.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Letters.h"
#include "packages/localization/Localizator.h"

namespace Game::Data {

std::string RequiredModuleInfo::GetTeaser(const Engine::Color& color) const {
    return Engine::Format("<color=#{0}><sprite tint=1 name={1}> {2}", Core::ToOpaqueHex(color), spriteName,
                          Korvane::Localization::Localizator::Get(moduleId->ToLocalizationId()));
}

std::string ModuleResearchInfo::LocalizeKey() const {
    return Engine::ToLower(locationId->Name() + "_" + ResearchId());
}
std::string ModuleResearchInfo::LocalizeKeyFull() const {
    return LocalizeKey() + "_full";
}

Engine::TimeSpan ModuleResearchInfo::GetDuration(int) const {
    throw std::logic_error("Incorrect method overload was used");
}

const RequiredModuleInfo* ModuleResearchInfo::TryGetRequiredInfo(const Data::ModuleDescriptor& module) const {
    const auto found = std::ranges::find(requiredModulesInfo, module, &RequiredModuleInfo::ModuleDescriptor);
    return found == requiredModulesInfo.end() ? nullptr : &*found;
}

void RequiredModuleInfo::Describe(Engine::Description<RequiredModuleInfo>& d) {
    d.Authored<&RequiredModuleInfo::moduleId, &RequiredModuleInfo::index, &RequiredModuleInfo::spriteName>();
}

void ModuleResearchInfo::Describe(Engine::Description<ModuleResearchInfo>& d) {
    d.Bases<IResearchInfo>();
    d.Authored<&ModuleResearchInfo::locationId, &ModuleResearchInfo::researchGroup, &ModuleResearchInfo::moduleId,
               &ModuleResearchInfo::moduleIndex, &ModuleResearchInfo::teasers, &ModuleResearchInfo::requiredModulesInfo,
               &ModuleResearchInfo::duration, &ModuleResearchInfo::preview>();
}

} // namespace Game::Data
