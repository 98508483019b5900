// The characters of each location and whom they fit: the table Tables/profiles.tsv. What they are like stands in the
// asset itself.
#pragma once

#include "Game/Data/Ids/Descriptors.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Profiles/TraitInfos.h"
#include "Game/Data/Profiles/TraitsEnumerator.h"
#include "engine/canvas/ColorGradient.h"
#include "engine/scene/Template.h"
#include "packages/helpers/Tables/RemoteData.h"

namespace Game::Data {

class CommonProfileInfo final : public Core::Info<ProfileId> {
public:
    std::string icon;
    Engine::Template avatar;                // his face
    Engine::ColorGradient backgroundColors; // behind its card
    std::shared_ptr<ITraitsEnumerator> traits;

    // One draw, or all that it can ever have.
    std::vector<TraitId*> EnumerateTraitIds(bool useConditions) const;

    static void Describe(Engine::Description<CommonProfileInfo>& d);
};

struct ProfileInfo {
    LocationId* location = nullptr;
    ProfileId* profile = nullptr;
    UnitsGroup* group = nullptr; // whose units can have it
    ModuleDescriptor requiredModule;
    const CommonProfileInfo* common = nullptr; // none for a profile that nobody described

    bool HasRequiredModule() const { return requiredModule.id != nullptr; }
    std::vector<TraitId*> EnumerateTraitIds(bool useConditions) const;
};

class ProfilesInfo final : public Korvane::Helpers::RemoteData {
public:
    using Row = std::shared_ptr<ProfileInfo>;

    const std::vector<std::shared_ptr<CommonProfileInfo>>& CommonProfileInfos() const { return profiles; }
    // None for a profile or a trait that nobody described.
    const CommonProfileInfo* TryGet(ProfileId* profile) const { return namedProfiles.TryGet(profile); }
    ITraitInfo* TryGet(TraitId* trait) const { return namedTraits.TryGet(trait); }

    std::vector<Row> GetProfileInfos(const LocationId* location) const;
    // The first row; none when the location doesn't know the profile.
    Row TryGet(const LocationId* location, const ProfileId* profile) const;

    static void Describe(Engine::Description<ProfilesInfo>& d);

protected:
    void OnEnable() override;
    void OnData(Korvane::Helpers::TableReader& table) override;

private:
    std::vector<std::shared_ptr<CommonProfileInfo>> profiles;
    std::vector<std::shared_ptr<ITraitInfo>> traits;
    Core::NamedInfos<CommonProfileInfo> namedProfiles;
    Core::NamedInfos<ITraitInfo> namedTraits;
    std::vector<Row> rows;
};

} // namespace Game::Data
