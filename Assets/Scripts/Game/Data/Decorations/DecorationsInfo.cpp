/*
 * Counts the decorations on offer, picks the groups of one location and lists the authored fields.
 * Both queries walk the whole list of groups on each call and keep no result.
 */
#include "Game/Data/Decorations/DecorationsInfo.h"

namespace Game::Data {

int DecorationsInfo::GetDecorationCount() const {
    int count = 0;
    // Sums by group, not by distinct decoration: collections of 3 and 4, with the second offered
    // by two groups, give 11.
    for (const DecorationGroupInfo& group : decorationGroups)
        for (const DecorationCollection* const collection : group.collection)
            count += int(collection->decorsInfo.size());
    return count;
}

std::vector<DecorationGroupInfo> DecorationsInfo::TryGet(const LocationId* locationId) const {
    std::vector<DecorationGroupInfo> groups;
    // The groups are copied, so changing the result leaves the asset alone, but the collections
    // behind the pointers are shared.
    std::ranges::copy_if(decorationGroups, std::back_inserter(groups),
                         [&](const DecorationGroupInfo& group) { return group.locationId == locationId; });
    return groups;
}

void DecorationGroupInfo::Describe(Engine::Description<DecorationGroupInfo>& d) {
    d.Authored<&DecorationGroupInfo::locationId, &DecorationGroupInfo::group, &DecorationGroupInfo::improvableModuleId,
               &DecorationGroupInfo::decorableModuleId, &DecorationGroupInfo::collection>();
}

void DecorationsInfo::Describe(Engine::Description<DecorationsInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&DecorationsInfo::decorationGroups, &DecorationsInfo::pressedGroupDefault,
               &DecorationsInfo::defaultCardInfo>();
}

} // namespace Game::Data
