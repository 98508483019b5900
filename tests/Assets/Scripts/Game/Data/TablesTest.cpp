#include "Game/Data/Garbage/GarbageInfo.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Schedule/ScheduleInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "tests/Assets/Scripts/Game/Data/Download.h"
#include "tests/Assets/Scripts/Game/Data/GameData.h"

#include <gmock/gmock.h>

namespace Game::Data {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

struct Tables : testing::Test {
    ContentFolder content;
    GameData data{content};

    LocationId* const city = LocationIds::TryGet("City");
    LocationId* const harbor = LocationIds::TryGet("Harbor");
};

TEST_F(Tables, TellInOneEntryWhatIsWrongAndUseTheRest) {
    content.Write("Tables/units.tsv", "l\tu\ta\tm\ts\ti\tp\tt\tenter\t\texit\tstay\n"
                                      "\t\t\t\t\t\t\t\tMoneySoft\tNonsense\tMoneySoft\tHp\n"
                                      "Atlantis\tGuest\t1\n"
                                      "City\tGuest\t2\t9\t2.9\tlong\t0.5\tsnores\t50\t1\t-20%\t100\n"
                                      "City\tKing\t1\n"
                                      "City\tGuest\t7\n"
                                      "City\tGuard\n"
                                      "City\tChef\t1\t1\t99999999\t999999999\n"
                                      "\n");
    const auto info = Engine::Assets::Load<UnitsInfo>("Infos/UnitsInfo");
    EXPECT_THAT(data.Complaints(),
                ElementsAre(AllOf(HasSubstr("row 3, column 1 (l): Unknown location Atlantis"),
                                  HasSubstr("row 4, column 6 (i): 'long' isn't a number"),
                                  HasSubstr("row 5, column 2 (u): Unknown unit King"),
                                  HasSubstr("UnitInfo with LocationId::City/UnitId::Guest is duplicated"),
                                  HasSubstr("column 10 (enter Nonsense): Nothing reads this column"))));

    const auto guest = info->TryGet(city, UnitIds::TryGet("Guest"));
    ASSERT_TRUE(guest);
    EXPECT_EQ(guest->amountInitial, 2);
    EXPECT_EQ(guest->StayDuration(), Engine::TimeSpan(48, 0, 0));
    EXPECT_EQ(guest->isolationHours, UnitInfo::LongestIsolationHours);
    EXPECT_EQ(guest->enter.Count(), 1u);
    EXPECT_EQ(*guest->exit.begin(), (ParamEffect{ParamIds::MoneySoft(), true, -0.2}));
    EXPECT_EQ(guest->Icon(), "guest");

    const auto guard = info->TryGet(city, UnitIds::TryGet("Guard"));
    ASSERT_TRUE(guard);
    EXPECT_TRUE(guard->IsStayEndless());
    const auto chef = info->TryGet(city, UnitIds::TryGet("Chef"));
    ASSERT_TRUE(chef);
    EXPECT_TRUE(chef->IsStayEndless());
    EXPECT_GT(chef->IsolationDuration(), Engine::TimeSpan());
    EXPECT_THAT(info->Get(city, *UnitsGroups::TryGet("Staff")), ElementsAre(guard, chef));
}

TEST_F(Tables, ModulesHaveGradesAndRepeat) {
    content.Write("Tables/modules.tsv", "l\tm\tbefore\tgrading\tafter\n"
                                        "\t\tStaffCapacity\tMoneySoft_cost\tMoneyGeneration\n"
                                        "City\tBed:2;3\t\t\t1\n"
                                        "\t\t\t500\t2\n"
                                        "City\tLaundry\t5\n"
                                        "\t\t\t\t\n");
    const auto info = Engine::Assets::Load<ModulesInfo>("Infos/ModulesInfo");
    ModuleId* const bed = ModuleIds::TryGet("Bed");
    EXPECT_EQ(info->TryGet(city)->At(bed).size(), 6u);
    const auto row = info->TryGet(city, bed, 99);
    EXPECT_EQ(row->index, 5);
    ASSERT_EQ(row->grades.size(), 2u);
    EXPECT_EQ(row->GetGrade(7).grading.TryGet(ParamIds::MoneySoft())->value, -500);
    EXPECT_EQ(row->GetGrade(-1).after.Count(), 1u);
    EXPECT_THAT(info->CostParams(), ElementsAre(ParamIds::MoneySoft()));
    EXPECT_EQ(info->TryGet(city, ModuleIds::TryGet("Laundry"), 0)->grades.size(), 1u)
        << "a final blank row is no grade";

    EXPECT_EQ(info->GetRoot(harbor), info->GetRoot(harbor));
    EXPECT_EQ(info->GetRoot(harbor)->grades.size(), 1u);
}

TEST_F(Tables, AModuleHasThePictureOfItsIndexThatWasNamedLast) {
    content.Write("Resources/Infos/ModulesInfo.json", R"({"$type": "Game.Data.ModulesInfo", "modulePreviewInfos": [
        {"moduleId": "Bed", "previewRanges": [{"modulePreview": {"icon": "chest"}}]},
        {"moduleId": "Room", "previewRanges": [{"modulePreview": {"icon": "rooms"}}]},
        {"moduleId": "Bed", "previewRanges": [
            {"indexRange": {"min": 0, "max": 2}, "modulePreview": {"icon": "bed"}},
            {"indexRange": {"min": 3, "max": 5}, "modulePreview": {"icon": "crown"}}]}]})");
    const auto info = Engine::Assets::Load<ModulesInfo>("Infos/ModulesInfo");
    const auto icon = [&](const char* kind, int index) {
        const ModulePreview* const preview = info->TryGetModuleView({ModuleIds::TryGet(kind), index});
        return preview ? preview->icon : "none";
    };
    EXPECT_EQ(icon("Bed", 2), "bed");
    EXPECT_EQ(icon("Bed", 3), "crown");
    EXPECT_EQ(icon("Bed", 6), "none");
    EXPECT_EQ(icon("Room", 99), "rooms");
}

TEST_F(Tables, BrokenDownloadChangesNothing) {
    const auto info = Engine::Assets::Load<ModulesInfo>("Infos/ModulesInfo");
    ModuleId* const bed = ModuleIds::TryGet("Bed");
    const auto old = info->TryGet(city, bed, 0);
    for (const char* const table : {"<html>\nno table at all\n\n</html>\n", "<html>no table</html>", "",
                                    "l\tm\tafter\n\t\tMoneyGeneration\nCity\tBad\t77\n"}) {
        Download(*info, table);
        EXPECT_EQ(info->TryGet(city, bed, 0), old);
        EXPECT_THAT(data.Complaints(), Not(IsEmpty())) << table;
    }

    Download(*info, "l\tm\tafter\n\t\tMoneyGeneration\nCity\tBed\t77\nCity\tRoom:x;2000000000\t1\n");
    EXPECT_THAT(data.Complaints(), ElementsAre(AllOf(HasSubstr("'x' is no index"), HasSubstr("'2000000000' is no"))));
    EXPECT_EQ(info->TryGet(city, bed, 0)->GetGrade(0).after.begin()->value, 77);
    EXPECT_NE(old->GetGrade(0).after.begin()->value, 77) << "who holds an old row keeps it";
}

TEST_F(Tables, GarbageHasGrades) {
    const auto info = Engine::Assets::Load<GarbageInfo>("Infos/GarbageInfo");
    Download(*info, "location\tspawn\tclean\trate\tupTo\tHygiene\tNonsense\n"
                    "City\t30\t\t50%\t2\t0\n"
                    "\t\t\t\t5\t-1\n"
                    "City\t\t\t\t10\t-3\n"
                    "Atlantis\t1\n"
                    "\t\t\t\t5\t-1\n"
                    "Harbor\n"
                    "City\t99\n"
                    "\n");
    EXPECT_THAT(data.Complaints(), ElementsAre(AllOf(HasSubstr("Unknown location Atlantis"),
                                                     HasSubstr("City has garbage further up, only that counts"))));
    const auto row = info->TryGet(city);
    ASSERT_TRUE(row);
    EXPECT_EQ(row->SpawnPeriod(), Engine::TimeSpan(0, 30, 0));
    EXPECT_EQ(row->UseDuration(), Engine::TimeSpan(0, 1, 0));
    EXPECT_EQ(row->cleanerRate, 0.5f);
    for (const auto& [count, hygiene] : std::vector<std::pair<int, double>>{{0, 0}, {2, 0}, {3, -1}, {6, -3}, {99, -3}})
        EXPECT_EQ(row->GetEffects(count).begin()->value, hygiene) << count;
    EXPECT_EQ(info->TryGet(harbor)->GetEffects(1).Count(), 0u);
    EXPECT_EQ(info->TryGet(LocationIds::TryGet("Garden")), nullptr);

    Download(*info, "<html>");
    EXPECT_EQ(info->TryGet(city), row);
}

TEST_F(Tables, LocationsFollowEachOther) {
    const auto info = Engine::Assets::Load<LocationsInfo>("Infos/LocationsInfo");
    Download(*info, "\n\t\t\t\t\t\t\tGuestsExits\n"
                    "Harbor\t\t\t30\t5\t3\t150%\t7\t\tTRUE\nCity\t\t\t\t4\nAtlantis\n");
    EXPECT_EQ(info->InitialLocationId(), harbor);
    EXPECT_EQ(info->TryGetNext(harbor), city);
    EXPECT_EQ(info->TryGetNext(city), nullptr);
    EXPECT_EQ(info->TryGetPrevious(city), harbor);
    const auto first = info->TryGet(harbor), second = info->TryGet(city);
    EXPECT_EQ(first->guestsGroupSize, Korvane::Helpers::IntRange(3, 5));
    EXPECT_EQ(first->pricesMultiplier, 1.5);
    EXPECT_TRUE(first->isListed);
    EXPECT_EQ(second->guestsGroupSize, Korvane::Helpers::IntRange(4, 4));
    EXPECT_EQ(second->pricesMultiplier, 1);
    EXPECT_EQ(second->preview.Path(), "Locations/City") << "kept from before";

    Download(*info, "\n\t\t\t\t\t\t\tNonsense\nCity\n");
    EXPECT_EQ(info->InitialLocationId(), harbor);
}

TEST_F(Tables, JobsFollowTheDay) {
    content.Write("Tables/schedule.tsv", "l\tj\tb\te\n"
                                         "City\tSleep\t22:00\t6:00\n"
                                         "City\tEating\t8:00\t8:00\n"
                                         "City\tMeds\t25:00\t26:00\n"
                                         "City\tLaundry\t9:00\t12\n"
                                         "Harbor\tSleep\t9:00\t17:00\n"
                                         "City\tExit\t9:00\t17:00\n");
    const auto info = Engine::Assets::Load<ScheduleInfo>("Infos/ScheduleInfo");
    EXPECT_EQ(info->InitialTime(), Engine::DateTime(1, 1, 1, 8, 0, 0));
    EXPECT_THAT(data.Complaints(),
                ElementsAre(AllOf(HasSubstr("Wrong time begin 25:00 for LocationId::City/JobId::Meds"),
                                  HasSubstr("Wrong time end 12 for LocationId::City/JobId::Laundry"),
                                  HasSubstr("row 7, column 1 (l): LocationId::City has jobs further up"))));
    const auto jobs = info->Get(city);
    ASSERT_EQ(jobs.size(), 2u);
    const auto at = [](int hour) { return Engine::DateTime(1, 1, 3, hour, 0, 0); };
    EXPECT_TRUE(jobs[0]->TimeRangeContains(at(23)) && jobs[0]->TimeRangeContains(at(5)));
    EXPECT_FALSE(jobs[0]->TimeRangeContains(at(6)) || jobs[0]->TimeRangeContains(at(21)));
    EXPECT_EQ(jobs[0]->GetProgress(at(23)), 0.125f);
    EXPECT_EQ(jobs[0]->GetProgress(at(5)), 0.875f);
    EXPECT_EQ(jobs[0]->GetProgress(at(12)), 0);
    EXPECT_EQ(jobs[1]->GetProgress(at(20)), 0.5f) << "it lasts all day";
    const auto day = info->Get(harbor);
    EXPECT_EQ(day[0]->GetProgress(at(8)), 0);
    EXPECT_EQ(day[0]->GetProgress(at(18)), 1);

    Download(*info, "l\tj\tb\te\nCity\tMeds\t8:00\t9:00\nCity\tSleep\t20:00\t6:00\nHarbor\tSleep\t9:00\t17:00\n");
    EXPECT_EQ(jobs[0]->job, JobIds::TryGet("Sleep"));
    EXPECT_EQ(jobs[0]->timeBegin, 20 * 3600) << "who holds a job follows the new table";
    Download(*info, "l\tj\tb\te\n");
    EXPECT_THAT(info->Get(city), IsEmpty());
}

TEST_F(Tables, NeedsOfAUnitStandTogetherAndKeepTheirNames) {
    ParamId *const food = ParamIds::TryGet("Food"), *const rest = ParamIds::TryGet("Rest");
    const auto info = Engine::Assets::Load<NecessitiesInfo>("Infos/NecessitiesInfo");
    Download(*info, "l\tp\tg\tc\tf\nCity\tFood\t-1\t30\t5\nHarbor\tFood\t-2\t30\t5\nCity\tRest\t-3\t30\t5\n");
    const auto held = info->TryGet(city, food);
    EXPECT_THAT(info->GetNecessities(city), ElementsAre(held));
    EXPECT_TRUE(info->IsNecessity(city, rest));

    Download(*info, "l\tp\tg\tc\tf\nCity\tRest\t-4\t30\t5\nCity\tFood\t-5\t30\t5\nHarbor\tFood\t-6\t30\t5\n");
    EXPECT_EQ(held->param, food);
    EXPECT_EQ(held->generation, -5);
    EXPECT_EQ(info->GetNecessities(city).size(), 2u);
}

} // namespace Game::Data
