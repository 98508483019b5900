// The research of an area: it gives the location a module that can't be bought.
#pragma once

#include "Game/Data/Ids/Descriptors.h"
#include "Game/Data/Research/IResearchInfo.h"

namespace Engine {
struct Color;
}

namespace Game::Data {

// A module that must be there first.
struct RequiredModuleInfo {
    ModuleId* moduleId = nullptr;
    int index = 0;
    std::string spriteName;

    Data::ModuleDescriptor ModuleDescriptor() const { return {moduleId, index}; }
    // Its icon and name in a colour.
    std::string GetTeaser(const Engine::Color& color) const;

    static void Describe(Engine::Description<RequiredModuleInfo>& d);
};

class ModuleResearchInfo final : public IResearchInfo {
public:
    Data::LocationId* LocationId() const override { return locationId; }
    Data::ResearchGroup* ResearchGroup() const override { return researchGroup; }
    std::string ResearchId() const override { return ModuleDescriptor().ToString(); }
    std::string LocalizeKey() const override;
    std::string LocalizeKeyFull() const;
    std::string AdditionalLocalizeKey() const override { return LocalizeKeyFull(); }
    Engine::TimeSpan GetDuration(int level) const override;
    Engine::TimeSpan GetDuration() const override { return Engine::TimeSpan::FromSeconds(duration); }

    Data::ModuleDescriptor ModuleDescriptor() const { return {moduleId, moduleIndex}; }
    // What there is to look forward to.
    const std::vector<std::string>& Teasers() const { return teasers; }
    const std::vector<RequiredModuleInfo>& RequiredModulesInfo() const { return requiredModulesInfo; }
    // None when the research doesn't ask for that module.
    const RequiredModuleInfo* TryGetRequiredInfo(const Data::ModuleDescriptor& module) const;
    const std::string& Preview() const { return preview; }

    static void Describe(Engine::Description<ModuleResearchInfo>& d);

private:
    Data::LocationId* locationId = nullptr;
    Data::ResearchGroup* researchGroup = nullptr;
    ModuleId* moduleId = nullptr;
    int moduleIndex = 0;
    std::vector<std::string> teasers;
    std::vector<RequiredModuleInfo> requiredModulesInfo;
    uint32_t duration = 0; // seconds
    std::string preview;   // a picture
};

} // namespace Game::Data
