/*
 * Walks the graph of unit groups, down through subgroups and up through supergroups. Only the
 * subgroups are authored; OnEnable derives the links upward from them, so a walk up is complete
 * only once the groups above have been enabled. The walks are recursive and don't remember where
 * they have been, so the links must not form a circle.
 */
#include "Game/Data/Ids/UnitsGroup.h"

namespace Game::Data {

// Searches from the given group downward, with IsWithin calling back here for each subgroup. It
// needs only the authored links, not those from OnEnable.
bool UnitsGroup::IsBelow(const UnitsGroup& group) const {
    return std::ranges::any_of(group.subgroups, [&](const UnitsGroup* subgroup) { return IsWithin(*subgroup); });
}

bool UnitsGroup::ComesBefore(const UnitsGroup& group) const {
    return IsBelow(group) || (!group.IsBelow(*this) && Name() < group.Name());
}

// Goes depth first: if VIPs lie in Guests and Guests in People, VIPs yield VIPs, Guests, People.
std::vector<UnitsGroup*> UnitsGroup::EnumerateAscending(bool includeSelf) {
    std::vector<UnitsGroup*> groups;
    if (includeSelf)
        groups.push_back(this);
    for (UnitsGroup* const supergroup : supergroups)
        std::ranges::copy(supergroup->EnumerateAscending(true), std::back_inserter(groups));
    return groups;
}

std::vector<UnitsGroup*> UnitsGroup::EnumerateDescending(bool includeSelf) {
    std::vector<UnitsGroup*> groups;
    if (includeSelf)
        groups.push_back(this);
    for (UnitsGroup* const subgroup : subgroups)
        std::ranges::copy(subgroup->EnumerateDescending(true), std::back_inserter(groups));
    return groups;
}

// The pointer to member picks which field is gathered. Groups without that parameter are skipped,
// while the order and the repeats of EnumerateAscending remain.
std::vector<ParamId*> UnitsGroup::Collect(ParamId* UnitsGroup::*param, bool includeSelf) {
    std::vector<ParamId*> params;
    for (const UnitsGroup* const group : EnumerateAscending(includeSelf))
        if (group->*param)
            params.push_back(group->*param);
    return params;
}

std::vector<ParamId*> UnitsGroup::UnitParamIdsRecursive() const {
    // A topmost group ends the climb with its own parameters alone.
    if (supergroups.empty())
        return unitParams;
    std::vector<ParamId*> params;
    for (const UnitsGroup* const supergroup : supergroups) {
        std::ranges::copy(supergroup->UnitParamIdsRecursive(), std::back_inserter(params));
        std::ranges::copy(unitParams, std::back_inserter(params));
    }
    return params;
}

void UnitsGroup::OnEnable() {
    // Adding a link only once lets this run again; a doubled link would repeat this group in each
    // walk up from the subgroup.
    for (UnitsGroup* const subgroup : subgroups)
        if (!std::ranges::count(subgroup->supergroups, this))
            subgroup->supergroups.push_back(this);
}

void UnitsGroup::Describe(Engine::Description<UnitsGroup>& d) {
    Entry::Describe(d);
    d.Authored<&UnitsGroup::subgroups, &UnitsGroup::countParam, &UnitsGroup::capacityParam,
               &UnitsGroup::exitsCountParam, &UnitsGroup::unitParams>();
}

} // namespace Game::Data
