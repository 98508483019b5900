#include "Game/Controller/Analytics/AnalyticsController.h"

#include "Core/Ads/AdsController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Tutorial/TutorialController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "tests/Assets/Scripts/Game/Controller/Resort.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Game::Controller;
using testing::ElementsAre;
using testing::StartsWith;

namespace {

struct Told : testing::Test {
    // What was sent since the last question: "Build_End[(ID, 1),...]".
    static std::vector<std::string> Events() {
        constexpr std::string_view Start = "AnalyticsController: Event generated: ";
        std::vector<std::string> events;
        for (const Engine::LogEntry& entry : Engine::Log::Entries())
            if (entry.text.starts_with(Start))
                events.push_back(entry.text.substr(Start.size()));
        Engine::Log::Clear();
        return events;
    }

    Resort resort{{}};
    AnalyticsController& analytics = resort.Get<AnalyticsController>();
};

} // namespace

TEST_F(Told, ABuildingBeginsAndEndsOnce) {
    const Resort::Place city = resort["City"];
    for (int visit = 0; visit < 2; visit++)
        city.Open();
    Events();
    ModuleController& laundry = city.Module("Laundry");
    laundry.Upgrade();
    EXPECT_THAT(Events(), ElementsAre(StartsWith("Build_Start[(ID, 1),(Type, laundry),(Price, ")));
    analytics.SetIndexModulePurchseForHardCurrency(laundry.Descriptor().index);
    laundry.FinishUpgrade();
    EXPECT_THAT(Events(), ElementsAre("building_complete[(name, ModuleId::Laundry),(id, Laundry)]",
                                      StartsWith("Build_End[(ID, 1),(Type, laundry),(PriceType, Crystals)")));
    city.Module("Training").Upgrade(); // it takes no time
    EXPECT_THAT(Events(), ElementsAre(testing::_, StartsWith("Build_End[(ID, 1),(Type, training),(PriceType, Free)")));
}

TEST(ToldPrices, AreCrownsWhateverElseABuildingCosts) {
    const ContentFolder content;
    content.Write("Tables/modules.tsv", "location\tmodule\tbefore\tgrading\n"
                                        "\t\tUpgradeDuration\tMerge_cost\tMoneySoft_cost\n"
                                        "City\tRoot\n"
                                        "City\tLaundry\t20\t7\t410\n");
    const Resort resort({.contentFolders = {content.Path()}});
    const Resort::Place city = resort["City"];
    city.Open();
    city.Module("Laundry").Upgrade();
    EXPECT_THAT(Told::Events(),
                testing::Contains(testing::HasSubstr("Build_Start[(ID, 1),(Type, laundry),(Price, 410)")));
}

TEST_F(Told, EachLevelOfEquipmentIsTold) {
    const Resort::Place city = resort["City"];
    city.Open();
    ModuleController& bed = city.Module("Bed");
    Events();
    bed.Upgrade();
    bed.FinishUpgrade();
    EXPECT_THAT(Events(), ElementsAre(StartsWith("Equipment_Up[(ID, bed),(Level, 2),(Income, ")));
}

TEST_F(Told, StaffIsCountedByWhoComesAndGoes) {
    for (const auto& [count, hired, dismissed] : {std::tuple(5, 0, 0), std::tuple(6, 1, 0), std::tuple(4, 1, 1)}) {
        analytics.CountStaff(count);
        EXPECT_EQ(analytics.Get("m_staff_hire"), hired);
        EXPECT_EQ(analytics.Get("m_staff_fire"), dismissed);
    }
}

TEST_F(Told, NobodyIsHiredByComingOutOfTheSave) {
    const Resort::Place city = resort["City"];
    city.Open();
    city->SetActive(true);
    EXPECT_EQ(analytics.Get("m_staff_hire"), 0);
    city.Get<UnitsController>().Add(Game::Data::UnitId::FindNamed("Chef"), true);
    EXPECT_EQ(analytics.Get("m_staff_hire"), 1);
}

TEST_F(Told, LessonsFilmsAndPlacesAreTold) {
    Events();
    auto& tutorial = resort.Get<TutorialController>();
    tutorial.Start("Build");
    tutorial.Finish(tutorial.TryStart("Build"), 2);
    EXPECT_THAT(Events(),
                ElementsAre("Tutorial[(ID, Build),(State, Start)]", "tutorial_complete[(scenario, Build),(skips=, 2)]",
                            "Tutorial[(ID, Build),(State, End)]"));
    auto& ads = resort.Get<Core::AdsController>();
    ads.OnRewardedVideoWillShow("Gift");
    ads.OnRewardedVideoShowed("Bank", false);
    EXPECT_THAT(Events(), ElementsAre("Ads_Shown[(Type, Rewarded),(Placement, Gift),(State, Shown)]",
                                      "Ads_Shown[(Type, Rewarded),(Placement, BankIncome),(State, Skipped)]"));

    auto& locations = resort.Get<LocationsController>();
    locations.Own(*Game::Data::LocationId::FindNamed("Harbor"));
    EXPECT_THAT(Events(), ElementsAre("location_owned[(name, Harbor)]", "Location_Open[(ID, Harbor)]"));
    locations.Own(*Game::Data::LocationId::FindNamed("Garden"));
    EXPECT_THAT(Events(), ElementsAre("Location_Open[(ID, Garden)]")) << "players don't find it in the list";
}
