#include "Game/Data/Research/ResearchGeneralInfo.h"

namespace Game::Data {

std::shared_ptr<IResearchInfo> ResearchGeneralInfo::TryGet(std::string_view researchId) const {
    const auto found =
        std::ranges::find_if(allResearchInfo, [&](const auto& info) { return info->ResearchId() == researchId; });
    return found == allResearchInfo.end() ? nullptr : *found;
}

ResearchGeneralInfo::Researches ResearchGeneralInfo::GetResearches(const LocationId& location) const {
    Researches found = allResearchInfo;
    std::erase_if(found, [&](const auto& info) { return info->LocationId() != &location; });
    return found;
}

ResearchGeneralInfo::Researches ResearchGeneralInfo::GetGroup(const LocationId& location,
                                                              const ResearchGroup* group) const {
    Researches found = GetResearches(location);
    std::erase_if(found, [&](const auto& info) { return info->ResearchGroup() != group; });
    return found;
}

void ResearchGroups::Describe(Engine::Description<ResearchGroups>& d) {
    ScriptableEnum::Describe(d);
    d.Authored<&ResearchGroups::areas, &ResearchGroups::talents>();
}

void ResearchGroupInfo::Describe(Engine::Description<ResearchGroupInfo>& d) {
    d.Authored<&ResearchGroupInfo::researchGroup, &ResearchGroupInfo::preview, &ResearchGroupInfo::icon>();
}

void ResearchGeneralInfo::Describe(Engine::Description<ResearchGeneralInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&ResearchGeneralInfo::researchDurationId, &ResearchGeneralInfo::allResearchInfo,
               &ResearchGeneralInfo::groupsInfo>();
}

} // namespace Game::Data
