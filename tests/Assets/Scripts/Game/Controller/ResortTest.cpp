/*
 * Tests whole runs of the game's logic: income, the timetable, saves, upgrades and the opening of
 * locations. Each test builds its own Resort, and from then on game time moves only through Run
 * and Step, so clock readings and sums can be compared exactly. Tests about saves begin a second
 * Resort on files that the first one wrote. Modules have to be registered with Open before a test
 * can reach them.
 */
#include "Resort.h"

#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/Data/Schedule/JobInfo.h"
#include "engine/device/Http.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Game::Controller;
using Engine::DateTime;
using Engine::TimeSpan;
using Game::Data::LocationIds;
using testing::ElementsAre;

TEST(Resort, EarnsEveryHour) {
    Resort resort({});
    const Resort::Place city = resort["City"];
    city.Open();
    auto& schedule = city.Get<ScheduleController>();
    // The clock still stands at 8:00, although the constructor has stepped some frames.
    EXPECT_EQ(schedule.CurrentTime().Value(), DateTime(1, 1, 1, 8));
    // Copied into plain doubles, because Param gives a reference whose value goes on changing.
    const double money = city.Param("MoneySoft"), income = city.Param("MoneyGeneration");
    EXPECT_GT(income, 0);

    resort.Run(TimeSpan(24, 0, 0));
    EXPECT_EQ(schedule.CurrentTime().Value(), DateTime(1, 1, 2, 8));
    // Compared exactly, so nothing but the 24 hourly incomes may change the money during that day.
    EXPECT_EQ(city.Param("MoneySoft"), money + 24 * income);

    // A stop of all time stops the clock too.
    resort.program.Loop().timeScale = 0;
    resort.Run(TimeSpan(1, 0, 0));
    EXPECT_EQ(schedule.CurrentTime().Value(), DateTime(1, 1, 2, 8));
}

TEST(Resort, FollowsItsTimetable) {
    ContentFolder content;
    // Sleep runs over midnight, and Eating begins at 8:00, the very moment at which the clock
    // starts.
    content.Write("Tables/schedule.tsv", "location\tjob\tbegin\tend\n"
                                         "City\tSleep\t22:00\t6:00\n"
                                         "City\tEating\t8:00\t10:00\n");
    Resort resort(content.Options());
    auto& schedule = resort["City"].Get<ScheduleController>();
    std::vector<std::string> events;
    // The text is captured by value, because the parameter is gone when the listener is called.
    const auto note = [&](const char* what) {
        return [&events, &schedule, what](JobController* job) {
            events.push_back(schedule.CurrentTime().Value().ToString("HH\\:mm") + what + job->Info().job->Name());
        };
    };
    // It is added first, so its exception keeps the next listener from noting any begin. That is
    // why the events expected below hold no " begins ", while the jobs still end on time.
    schedule.OnJobStarted.AddListener(&schedule, [](JobController*) { throw std::runtime_error("A listener fails."); });
    schedule.OnJobStarted.AddListener(&schedule, note(" begins "));
    schedule.OnJobFinished.AddListener(&schedule, note(" ends "));
    // A job that begins right now still counts as the next one. An hour later the answer is
    // tomorrow's.
    EXPECT_EQ(schedule.GetNextJobTime(Game::Data::JobIds::TryGet("Eating")), DateTime(1, 1, 1, 8));
    resort.Run(TimeSpan(1, 0, 0));
    EXPECT_EQ(schedule.GetNextJobTime(Game::Data::JobIds::TryGet("Eating")), DateTime(1, 1, 2, 8));
    ASSERT_EQ(schedule.ActiveJobs().size(), 1u);
    // At 9:00 one of the two hours from 8:00 to 10:00 is over, which makes 0.5.
    EXPECT_FLOAT_EQ(schedule.ActiveJobs()[0]->Progress(), 0.5f);
    // The clock reaches 8:00 of the second day, so each job has ended once and Eating's second end
    // is still to come.
    resort.Run(TimeSpan(23, 0, 0));
    EXPECT_THAT(events, ElementsAre("10:00 ends Eating", "06:00 ends Sleep"));
}

// Plays, and gives the numbers of both locations as they were saved last. What follows is lost with the program.
static std::vector<std::vector<std::pair<std::string, double>>> PlayAndDie(const std::filesystem::path& folder) {
    const std::filesystem::path running = folder / "running";
    Resort resort({.saveFolder = running});
    // Owning the location creates its scope at once through OnLocationOwned, and the lookups of
    // "Harbor" below need that scope.
    resort.Get<LocationsController>().Own(*LocationIds::TryGet("Harbor"));
    std::vector<std::vector<std::pair<std::string, double>>> saved;
    for (const char* const name : {"City", "Harbor"}) {
        const Resort::Place place = resort[name];
        place.Open();
        // A seventh of a million has no finite binary or decimal form, so a save that rounded it
        // would show in the exact comparison.
        place.Param("MoneySoft").Set(1e6 / 7);
        place.Module("Room", 0).Upgrade();
        place.Module("Bed", 0).Upgrade();
        // This upgrade has to be still running when the save is made, since the test asks for it
        // after loading.
        place.Module("Bed", 1).UpgradeDurationRemain().Set(12.5f);
    }
    // Ends 13 minutes past a full hour, so the save has to keep a begun hour too.
    resort.Run(TimeSpan(7, 13, 0));
    for (const char* const name : {"City", "Harbor"})
        saved.push_back(resort[name].Numbers());
    resort.Save();
    // Copied right after the save. Whatever the next five hours and the end of the program write
    // goes to the running folder and leaves this copy as it is.
    std::filesystem::copy(running, folder / "left", std::filesystem::copy_options::recursive);
    resort.Run(TimeSpan(5, 0, 0));
    return saved;
}

TEST(Resort, IsAsItWasSavedLast) {
    const ContentFolder folder;
    const auto saved = PlayAndDie(folder.Path());
    Resort resort({.saveFolder = folder.Path() / "left"});
    // Numbers lists the registered modules, so both places have to be opened before they are
    // compared.
    for (const char* const name : {"City", "Harbor"}) {
        resort[name].Open();
        EXPECT_TRUE(resort[name].Module("Bed", 1).IsUpgrading());
    }
    EXPECT_EQ(resort["City"].Numbers(), saved[0]);
    EXPECT_EQ(resort["Harbor"].Numbers(), saved[1]);
}

// Also for players who always make beds first.
TEST(Resort, LetsEverythingReachItsBestLevel) {
    Resort resort({});
    auto& locations = resort.Get<LocationsController>();
    for (Game::Data::LocationId* const id : LocationIds::All()) {
        locations.Own(*id);
        const Resort::Place place = resort[id->Name()];
        place.Open();
        std::vector<ModuleController*> modules = place->Modules();
        // Beds move to the front and the rest keep their order, so the search below picks a bed
        // whenever one can be upgraded.
        std::ranges::stable_partition(modules, [](auto* module) { return module->Info().module->Name() == "Bed"; });
        // Searches from the front each time, since one upgrade can remove what held back another
        // module.
        const auto nextToRise = [&modules] {
            const auto found = std::ranges::find_if(modules, [](ModuleController* module) {
                return module->IsNextGradeAvailable() && module->Parent()->IsOwned() &&
                       module->GetNextGradeFailures().empty();
            });
            return found == modules.end() ? nullptr : *found;
        };
        // Every upgrade is finished at once, so no game time has to pass. The loop ends when no
        // module can rise any more.
        while (ModuleController* const module = nextToRise()) {
            module->Upgrade();
            module->FinishUpgrade();
        }
        // A module that still has a next grade here is stuck: its parent isn't owned, or its
        // conditions can't be met by upgrading the others.
        for (ModuleController* const module : modules)
            EXPECT_FALSE(module->IsNextGradeAvailable()) << id->Name() << "/" << module->ToString();
    }
}

TEST(Resort, OpensItsLocationsOneByOne) {
    Resort resort({});
    auto& locations = resort.Get<LocationsController>();
    auto &harbor = *LocationIds::TryGet("Harbor"), &garden = *LocationIds::TryGet("Garden");
    EXPECT_EQ(locations.CurrentLocation().Value(), resort["City"].operator->());
    EXPECT_FALSE(locations.IsAvailable(harbor));

    const double required = resort.Get<Game::Data::LocationsInfo>().TryGet(&harbor)->requirePreviousParamAmount;
    IParam& exits = resort["City"].Param("GuestsExits");
    // One below the requirement isn't enough and the exact amount is. Setting it back to 0 takes
    // the offer away again, so the answer follows the present value and isn't remembered.
    exits.Set(required - 1);
    EXPECT_FALSE(locations.IsVacant(harbor));
    exits.Set(required);
    EXPECT_TRUE(locations.IsVacant(harbor));
    exits.Set(0);
    EXPECT_FALSE(locations.IsVacant(harbor));

    std::vector<LocationController*> owned;
    locations.OnLocationOwned.AddListener(&locations, [&](LocationController* location) { owned.push_back(location); });
    // The call returns true for a garden that isn't owned yet, but City stays the current
    // location. After Own the same call does switch.
    EXPECT_TRUE(locations.TrySetLocation(garden));
    EXPECT_EQ(locations.CurrentLocation().Value(), resort["City"].operator->());
    locations.Own(garden);
    EXPECT_TRUE(locations.TrySetLocation(garden));
    EXPECT_EQ(locations.CurrentLocation().Value(), resort["Garden"].operator->());
    // Owning it again after this is announced a second time, with the same controller, so the list
    // ends up with two equal entries.
    locations.Disavow(garden);
    EXPECT_FALSE(locations.IsOwned(garden));
    locations.Own(garden);
    EXPECT_THAT(owned, ElementsAre(resort["Garden"].operator->(), resort["Garden"].operator->()));
}

TEST(Resort, OffersNoLocationThatThePlayerOwns) {
    const ContentFolder folder;
    auto isVacant = [](Resort& resort) {
        return resort.Get<LocationsController>().IsVacant(*LocationIds::TryGet("Harbor"));
    };
    {
        Resort resort({.saveFolder = folder.Path()});
        resort["City"].Param("GuestsExits").Set(1000);
        EXPECT_TRUE(isVacant(resort));
        resort.Get<LocationsController>().Own(*LocationIds::TryGet("Harbor"));
        EXPECT_FALSE(isVacant(resort));
        resort.Save();
    }
    // Begins on the same save folder, after the block above has ended the first resort.
    Resort resort({.saveFolder = folder.Path()});
    EXPECT_EQ(resort["City"].Param("GuestsExits"), 1000);
    // The exits are still high enough, so only the ownership read from the save can turn the offer
    // down.
    EXPECT_FALSE(isVacant(resort));
}

TEST(Resort, GoesOnWhenANewTableDropsALocation) {
    Resort resort({});
    auto& info = resort.Get<Game::Data::LocationsInfo>();
    resort.program.Part<Engine::Http>().Answer(
        "https://tables.test/locations",
        {&info, [](Engine::HttpRequest) {
             // The second line names the parameter of the eighth column, and the only row is
             // City's, so Harbor drops out of the table.
             return Engine::HttpResponse{200, "\n\t\t\t\t\t\t\tGuestsExits\nCity\t200\n", "text/tab-separated-values"};
         }});
    Engine::FromJson(info, Engine::Json::Parse(R"({"dataUrl": "https://tables.test/locations"})", "the test"),
                     Engine::Form::Authored);
    info.FetchData();
    // Gives the loop two frames to bring the answer in before the table is looked at.
    resort.Step();
    resort.Step();
    ASSERT_EQ(info.All().size(), 1u);
    // As many exits as made Harbor vacant in the test above. Its id still exists, but without a
    // row it must not be offered.
    resort["City"].Param("GuestsExits").Set(1000);
    EXPECT_FALSE(resort.Get<LocationsController>().IsVacant(*LocationIds::TryGet("Harbor")));
}
