// What can be researched: talents, and the groups of researches.
#pragma once

#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

class TalentIds;
class TalentId final : public Core::Entry<TalentIds, TalentId> {
    std::string LocalizationPrefix() const override { return "talent"; }
};
class TalentIds final : public Core::ScriptableEnum<TalentIds, TalentId> {};

class ResearchGroups;
class ResearchGroup final : public Core::Entry<ResearchGroups, ResearchGroup> {
    std::string LocalizationPrefix() const override { return {}; }
};
class ResearchGroups final : public Core::ScriptableEnum<ResearchGroups, ResearchGroup> {
public:
    static ResearchGroup* Areas() { return Instance().areas; }
    static ResearchGroup* Talents() { return Instance().talents; }
    static void Describe(Engine::Description<ResearchGroups>& d);

private:
    ResearchGroup* areas = nullptr;
    ResearchGroup* talents = nullptr;
};

} // namespace Game::Data
