#include "Game/Data/Profiles/ProfilesInfo.h"

#include "Game/Data/Tables/LocatedRows.h"

namespace Game::Data {

std::vector<TraitId*> CommonProfileInfo::EnumerateTraitIds(bool useConditions) const {
    if (!traits)
        return {};
    return useConditions ? traits->Enumerate() : traits->EnumerateAll();
}

std::vector<TraitId*> ProfileInfo::EnumerateTraitIds(bool useConditions) const {
    return common ? common->EnumerateTraitIds(useConditions) : std::vector<TraitId*>();
}

void ProfilesInfo::OnEnable() {
    namedProfiles.Recache(*this, profiles);
    namedTraits.Recache(*this, traits);
    RemoteData::OnEnable();
}

std::vector<ProfilesInfo::Row> ProfilesInfo::GetProfileInfos(const LocationId* location) const {
    return RowsOf(rows, location);
}

ProfilesInfo::Row ProfilesInfo::TryGet(const LocationId* location, const ProfileId* profile) const {
    const auto found = std::ranges::find_if(
        rows, [&](const Row& row) { return row->location == location && row->profile == profile; });
    return found == rows.end() ? nullptr : *found;
}

void ProfilesInfo::OnData(Korvane::Helpers::TableReader& table) {
    std::vector<Row> newRows;
    while (table.Next()) {
        ProfileInfo row{table.Id<LocationIds>(0), table.Id<ProfileIds>(1), table.Id<UnitsGroups>(2),
                        ModuleDescriptor(table.Cell(3)), nullptr};
        if (!row.location || !row.profile || !row.group) {
            table.Reject(!row.location  ? 0
                         : !row.profile ? 1
                                        : 2,
                         "Unknown profile {0}/{1} of {2}", table.Cell(0), table.Cell(1), table.Cell(2));
            continue;
        }
        if (HasEnded(newRows, row.location)) {
            table.Reject(0, "{0} has profiles further up, only those count", *row.location);
            continue;
        }
        if (!row.HasRequiredModule() && !Engine::IsBlank(table.Cell(3)))
            table.Complain(3, "There is no module '{0}'", table.Cell(3));
        row.common = namedProfiles.TryGet(row.profile);
        newRows.push_back(std::make_shared<ProfileInfo>(std::move(row)));
    }
    rows = std::move(newRows);
}

void CommonProfileInfo::Describe(Engine::Description<CommonProfileInfo>& d) {
    Info::Describe(d);
    d.Authored<&CommonProfileInfo::icon, &CommonProfileInfo::avatar, &CommonProfileInfo::backgroundColors,
               &CommonProfileInfo::traits>();
}

void ProfilesInfo::Describe(Engine::Description<ProfilesInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored<&ProfilesInfo::profiles, &ProfilesInfo::traits>();
}

} // namespace Game::Data
