// Who comes back goes on where he was, also with what an older game saved: what he bought is his, every goal pays once
// and none gets lost. "FirstGame", "SecondGame" and "ThirdGame" hold what those games wrote when their players had left
// for the night, and the goals that the first one knew.
#include "GameTest.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Controller/Skins/SkinsController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/Ids.h"
#include "Game/Data/Quests/EntityInfos.h"
#include "Game/Data/Quests/QuestsRecord.h"
#include "engine/device/Files.h"
#include "engine/runtime/Json.h"
#include "tests/ProjectPath.h"

#include <map>
#include <numeric>
#include <set>
#include <sstream>

using namespace Game;

namespace {

using Records = std::map<std::string, std::string>;

struct ReturnTest : GameTest {
    explicit ReturnTest(Engine::ProgramOptions options = {}) : GameTest({}, std::move(options)) {}

    // What each main quest of a location asks for, in the words of its table.
    static std::vector<std::string> Goals(const std::filesystem::path& table, const std::string& location) {
        std::vector<std::string> goals;
        std::istringstream lines(Engine::Files::Read(table));
        const std::string main = location + "\tMain\t";
        for (std::string line; std::getline(lines, line);)
            if (line.starts_with(main)) {
                size_t end = main.size();
                for (int cell = 0; cell < 5; ++cell)
                    end = line.find('\t', end) + 1;
                goals.push_back(line.substr(main.size(), end - 1 - main.size()));
            }
        return goals;
    }

    // Does what the first open goal asks for, a bit of everything at a time, and collects it. The number of that goal,
    // or -1 when none is left.
    int ReachGoal() {
        auto& quests = Logic<Controller::QuestsController>();
        Controller::QuestController* const first = quests.ActiveQuests().front();
        if (first->Info().Type() != Data::QuestType::Main)
            return -1;
        if (dynamic_cast<Data::TalentsEntityInfo*>(first->Info().EntityInfo().get())) {
            auto& research = Logic<Controller::ResearchController>();
            research.StartResearch(*research.TryGetResearchInfo("Pillows"), {});
            playtest.Seconds(1);
        }
        for (int step = 0; step < 50 && !first->IsComplete(); ++step) {
            for (Controller::ModuleController* const module : City().Modules())
                if (const std::string name = module->Descriptor().ToString();
                    module->IsNextGradeAvailable() && !name.ends_with("Corner")) // the player would choose one
                    Raise(name);
            Logic<Controller::UnitsController>().Add(Data::UnitIds::TryGet("Guard"), true);
            City().Params().TryGetParam(Data::ParamIds::TryGet("GuestsExits"))->Set(Amount("GuestsExits") + 5);
        }
        EXPECT_TRUE(first->IsComplete());
        const int index = first->Index();
        quests.Archive(*first);
        return index;
    }

    // Adds all that are left, with a break after the fifth one.
    void ReachOthers(std::vector<int>& reached) {
        int count = 0;
        for (int goal = ReachGoal(); goal >= 0; goal = ReachGoal()) {
            reached.push_back(goal);
            if (++count == 5)
                Restart();
        }
    }

    static void ExpectEachOnce(const std::vector<int>& reached, const std::string& location) {
        std::vector<int> all(Goals(ProjectPath("Assets/Tables/quests.tsv"), location).size());
        std::iota(all.begin(), all.end(), 0);
        EXPECT_THAT(reached, testing::UnorderedElementsAreArray(all)) << location;
    }
};

struct NewGameTest : ReturnTest, testing::WithParamInterface<const char*> {
    // All that the save folder holds, but for clocks and statistics.
    Records Saved() {
        Records records;
        for (const auto& file : std::filesystem::directory_iterator(player.Path()))
            if (const std::string name = file.path().stem().string();
                file.path().extension() == ".slot" && name != "Analytics" && name.find("Time") == name.npos)
                records[name] = Engine::Files::Read(file.path());
        return records;
    }
};

struct OldSavesTest : ReturnTest {
    explicit OldSavesTest(const char* game = "FirstGame",
                          Engine::DateTime nextMorning = Engine::DateTime(2026, 12, 31, 8))
        : ReturnTest({.startDate = nextMorning.Ticks()}), folder(ProjectPath("tests/tools/playtest") / game) {
        for (const auto& file : std::filesystem::directory_iterator(player.Path()))
            std::filesystem::remove_all(file);
        std::filesystem::copy(folder / "save", player.Path());
        playtest.Kill();
        playtest.Seconds(7);
    }

    Engine::Json Saved(const std::string& slot) const {
        return Engine::Json::Parse(Engine::Files::Read(folder / "save" / (slot + ".slot")), slot);
    }

    void ExpectWhatWasBought(std::initializer_list<const char*> places) {
        const Engine::Json trade = Saved("Trade"), skins = Saved("Skins");
        EXPECT_EQ(Gems(), trade.Find("$")->Find("Hard")->AsNumber());
        for (const auto& [skin, data] : skins.Find("OwnedSkins")->Members())
            EXPECT_TRUE(Logic<Data::SkinsSlot>().OwnedSkins().Contains(skin)) << skin;
        for (const std::string place : places) {
            if (place != "City")
                Visit(place);
            const Engine::Json saved = Saved("Location_" + place);
            int levels = 0;
            for (const auto& [module, params] : saved.Find("ModuleParams")->Members())
                if (const Engine::Json* const level = params.Find("Level")) {
                    EXPECT_EQ(Module(module).Level(), level->AsNumber()) << place << ' ' << module;
                    levels += int(level->AsNumber());
                }
            EXPECT_GT(levels, 40) << place;
        }
    }

    // All others come, each once.
    void ExpectOtherGoals(const std::string& place) {
        const Engine::Json saved = Saved("Location_" + place);
        std::vector<int> reached(size_t(saved.Find("ArchivedQuestCount")->AsNumber()));
        ASSERT_GT(reached.size(), 10u);
        std::iota(reached.begin(), reached.end(), 0);
        if (const Engine::Json* const ahead = saved.Find("ArchivedAhead"))
            for (const Engine::Json& goal : ahead->Items())
                reached.push_back(int(goal.AsNumber()));
        ReachOthers(reached);
        ExpectEachOnce(reached, place);
    }

    std::filesystem::path folder;
};

// Its new records had no version, as if the first game had made them.
struct SecondGameTest : OldSavesTest {
    SecondGameTest() : OldSavesTest("SecondGame") {}
};

// In its town and its Harbour the only goal was one for heroes sent home, and no other was shown before that.
struct ThirdGameTest : OldSavesTest {
    ThirdGameTest() : OldSavesTest("ThirdGame", Engine::DateTime(2027, 1, 4, 8)) {}
};

} // namespace

TEST_P(NewGameTest, GoesOnWhereItWasLeft) {
    const std::string place = GetParam();
    if (place == "Garden")
        Restart(73); // then its festival begins
    if (place != "City")
        Visit(place);
    std::vector<int> reached;
    while (Logic<Data::QuestsRecord>().archivedQuestCount <= 10)
        reached.push_back(ReachGoal());
    playtest.Restart();
    const Records left = Saved();
    playtest.SetTimeScale(0);
    playtest.Seconds(3);
    playtest.Save();
    EXPECT_EQ(Saved(), left);

    playtest.SetTimeScale(1);
    ReachOthers(reached);
    ExpectEachOnce(reached, place);
}
INSTANTIATE_TEST_SUITE_P(In, NewGameTest, testing::Values("City", "Harbor", "Garden"));

TEST_F(OldSavesTest, KeepWhatWasBought) {
    ExpectWhatWasBought({"City", "Harbor"});
}

TEST_F(OldSavesTest, PayNoGoalTwiceAndPassOverNone) {
    for (const std::string place : {"City", "Harbor"}) {
        if (place != "City")
            Visit(place);
        const auto before = Goals(folder / "quests.tsv", place),
                   now = Goals(ProjectPath("Assets/Tables/quests.tsv"), place);
        const Engine::Json saved = Saved("Location_" + place);
        const auto reached = size_t(saved.Find("ArchivedQuestCount")->AsNumber());
        ASSERT_GT(reached, 15u);
        std::set<std::string> open(now.begin(), now.end()), paid;
        for (size_t i = 0; i < reached; ++i)
            if (!before[i].starts_with("true")) // those count from when they begin
                open.erase(before[i]);

        std::vector<int> goals;
        ReachOthers(goals);
        for (const int goal : goals)
            paid.insert(now[size_t(goal)]);
        EXPECT_EQ(paid, open) << place;
    }
}

TEST_F(SecondGameTest, GoesOnWithItsGoals) {
    ExpectOtherGoals("City");
}

TEST_F(ThirdGameTest, GoesOnWhereItWasLeft) {
    ExpectWhatWasBought({"City", "Harbor", "Garden"});
    for (const std::string place : {"City", "Harbor", "Garden"}) {
        Visit(place);
        ExpectOtherGoals(place);
    }
}
