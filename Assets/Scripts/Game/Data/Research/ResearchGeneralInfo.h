// All that can be researched, in all locations.
#pragma once

#include "Game/Data/Research/IResearchInfo.h"
#include "engine/scene/Template.h"

namespace Game::Data {

// How a group of researches presents itself.
struct ResearchGroupInfo {
    Data::ResearchGroup* researchGroup = nullptr;
    Engine::Template preview; // a picture behind the icon
    std::string icon;

    static void Describe(Engine::Description<ResearchGroupInfo>& d);
};

class ResearchGeneralInfo final : public Engine::Asset {
public:
    using Researches = std::vector<std::shared_ptr<IResearchInfo>>;

    // The parameter whose seconds every research takes less.
    ParamId* ResearchDurationId() const { return researchDurationId; }
    const Researches& AllResearchInfo() const { return allResearchInfo; }
    const std::vector<ResearchGroupInfo>& GroupsInfo() const { return groupsInfo; }

    // None when nothing has that id.
    std::shared_ptr<IResearchInfo> TryGet(std::string_view researchId) const;
    // Those of a location, and of one of its groups; empty when it has none.
    Researches GetResearches(const LocationId& location) const;
    Researches GetGroup(const LocationId& location, const ResearchGroup* group) const;

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<ResearchGeneralInfo>& d);

private:
    ParamId* researchDurationId = nullptr;
    Researches allResearchInfo;
    std::vector<ResearchGroupInfo> groupsInfo;
};

} // namespace Game::Data
