#include "Game/Controller/Profiles/ProfilesController.h"

#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Profiles/ProfilesAvailabilityController.h"
#include "Game/Controller/Profiles/TraitController.h"
#include "Game/Controller/Units/IntentsController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Profiles/ProfilesInfo.h"
#include "tests/Assets/Scripts/Game/Controller/Resort.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::Controller;
using Data::ProfileIds;
using Engine::TimeSpan;
using testing::ElementsAre;

namespace {

// Everybody in the city is moody, and whoever isn't quiet complains every hour.
constexpr char Moods[] = R"({"$type": "Game.Data.ProfilesInfo", "table": "profiles", "profiles": [
    {"id": "Calm", "traits": {"$type": "Game.Data.Traits.All", "traits": [
      {"$type": "Game.Data.Traits.One", "trait": "Moody"},
      {"$type": "Game.Data.Traits.AnyListed", "traits": ["Quiet", "Smoker"]}]}},
    {"id": "Sailor"}, {"id": "Gambler"}],
  "traits": [{"$type": "Game.Data.ChangeTraitInfo", "id": "Moody", "changePeriod": 7200},
    {"$type": "Game.Data.PeriodicIntentTraitInfo", "id": "Smoker", "intent": "Smoke", "period": 3600},
    {"$type": "Game.Data.TraitInfo", "id": "Quiet"}]})";

class Profiles : public testing::Test {
protected:
    Profiles() {
        content.Write("Resources/Infos/ProfilesInfo.json", Moods);
        content.Write("Tables/profiles.tsv", "location\tprofile\tgroup\trequiredModule\nCity\tCalm\tGuests\t\n"
                                             "City\tGambler\tStaff\tBathroom\nHarbor\tSailor\tGuests\t\n");
        resort.emplace(Engine::ProgramOptions{.saveFolder = player.Path(), .contentFolders = {content.Path()}});
        city.emplace((*resort)["City"]);
        city->Open();
        (*city)->SetActive(true);
    }
    UnitController& Enter(std::string_view kind) {
        auto& units = city->Get<UnitsController>();
        units.Add(Data::UnitIds::TryGet(kind), true);
        return *units.Get(Data::UnitIds::TryGet(kind)).back();
    }
    ProfileAvailability::State StateOf(const char* profile) {
        return resort->Get<ProfilesAvailabilityController>().GetAvailability(ProfileIds::TryGet(profile)).state;
    }

    ContentFolder player, content;
    std::optional<Resort> resort;
    std::optional<Resort::Place> city;
};

} // namespace

TEST_F(Profiles, WaitForTheirPlaceAndTheirRoom) {
    auto& availability = resort->Get<ProfilesAvailabilityController>();
    std::vector<std::string> told;
    availability.OnAvailabilityChanged.AddListener(
        &availability, [&](Data::ProfileId* profile, ProfileAvailability now) {
            told.push_back(profile->Name() + " " + now.ConditionLocalizationId());
        });
    EXPECT_EQ(StateOf("Calm"), ProfileAvailability::Available);
    EXPECT_EQ(StateOf("Sailor"), ProfileAvailability::RequireLocation);
    EXPECT_EQ(StateOf("Gambler"), ProfileAvailability::RequireModule);
    EXPECT_EQ(StateOf("Restless"), ProfileAvailability::Unavailable);

    city->Module("Bathroom").Upgrade();
    resort->Get<LocationsController>().Own(*Data::LocationIds::TryGet("Harbor"));
    availability.SetOwned(*ProfileIds::TryGet("Calm"));
    availability.SetOwned(*ProfileIds::TryGet("Calm"));
    EXPECT_THAT(told, ElementsAre("Gambler profile_available", "Sailor profile_available", "Calm profile_owned"));
    EXPECT_EQ(availability.OwnedProfilesCount(), 1);

    resort->Save();
    city.reset();
    resort.reset();
    resort.emplace(Engine::ProgramOptions{.saveFolder = player.Path(), .contentFolders = {content.Path()}});
    EXPECT_EQ(StateOf("Calm"), ProfileAvailability::Owned);
    EXPECT_EQ(StateOf("Gambler"), ProfileAvailability::Available) << "though nobody has looked at the city yet";
}

TEST_F(Profiles, ComeWithUnitsOfTheirGroup) {
    auto& profiles = city->Get<ProfilesController>();
    EXPECT_EQ(profiles.TryGet(&Enter("Chef")), nullptr);
    UnitController& guest = Enter("Guest");
    const ProfileController* const profile = profiles.TryGet(&guest);
    ASSERT_TRUE(profile);
    EXPECT_EQ(profile->Info().profile->Name(), "Calm");
    EXPECT_TRUE(profile->HasTrait(Data::TraitIds::TryGet("Moody")));
    EXPECT_EQ(profile->Traits().size(), 2);

    profiles.AllowProfile(ProfileIds::TryGet("Calm"), false);
    EXPECT_EQ(profiles.TryGet(&Enter("Guest")), nullptr);
    city->Get<UnitsController>().Remove(guest, UnitExit::OfSceneOnly);
    EXPECT_EQ(profiles.TryGet(&guest), profile) << "who has one keeps it, also while he cools off";
}

TEST_F(Profiles, ChangeTheirMoodAndWishThingsAsLongAsTheyAreThere) {
    auto& profiles = city->Get<ProfilesController>();
    auto& intents = city->Get<IntentsController>();
    int wishes = 0, changes = 0;
    intents.OnIntent.AddListener(&intents, [&](IntentHandle) { wishes++; });
    UnitController& guest = Enter("Guest");
    ProfileController& profile = *profiles.TryGet(&guest);
    profile.OnTraitsChanged.AddListener(&profile, [&] { changes++; });
    resort->Run(TimeSpan(20, 0, 0));
    EXPECT_NEAR(changes, 20, 2) << "twice every other hour";
    EXPECT_GT(wishes, 2);
    EXPECT_LT(wishes, 20) << "it was quiet at times";

    city->Get<UnitsController>().Remove(guest);
    wishes = 0;
    resort->Run(TimeSpan(5, 0, 0));
    EXPECT_EQ(wishes, 0);
}
