// Who played the first game goes on with today's: what he bought is his, and no goal pays twice. "FirstGame" holds what
// that game wrote when its player had left for the night, and the goals that it knew.
#include "GameTest.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Controller/Skins/SkinsController.h"
#include "Game/Data/Ids/Ids.h"
#include "Game/Data/Quests/EntityInfos.h"
#include "engine/device/Files.h"
#include "engine/runtime/Json.h"
#include "tests/ProjectPath.h"

#include <set>
#include <sstream>

using namespace Game;

namespace {

const std::filesystem::path FirstGame = ProjectPath("tests/tools/playtest/FirstGame");

struct OldSavesTest : GameTest {
    OldSavesTest() : GameTest({}, {.startDate = Engine::DateTime(2026, 12, 31, 8).Ticks()}) { // the next morning
        for (const auto& file : std::filesystem::directory_iterator(player.Path()))
            std::filesystem::remove_all(file);
        std::filesystem::copy(FirstGame / "save", player.Path());
        playtest.Kill();
        playtest.Seconds(7);
    }

    static Engine::Json Saved(const std::string& slot) {
        return Engine::Json::Parse(Engine::Files::Read(FirstGame / "save" / (slot + ".slot")), slot);
    }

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

    // Does whatever the first open goal asks for, and collects it. The number of that goal, or -1 when none is left.
    int ReachGoal() {
        auto& quests = Logic<Controller::QuestsController>();
        Controller::QuestController* const first = quests.ActiveQuests().front();
        if (first->Info().Type() != Data::QuestType::Main)
            return -1;
        for (Controller::ModuleController* const module : City().Modules())
            while (module->IsNextGradeAvailable())
                Raise(module->Descriptor().ToString());
        City().Params().TryGetParam(Data::ParamIds::TryGet("GuestsExits"))->Set(Amount("GuestsExits") + 1000);
        if (dynamic_cast<Data::TalentsEntityInfo*>(first->Info().EntityInfo().get())) {
            auto& research = Logic<Controller::ResearchController>();
            research.StartResearch(*research.TryGetResearchInfo("Pillows"), {});
            playtest.Seconds(1);
        }
        EXPECT_TRUE(first->IsComplete());
        const int index = first->Index();
        quests.Archive(*first);
        return index;
    }
};

} // namespace

TEST_F(OldSavesTest, KeepWhatWasBought) {
    const Engine::Json trade = Saved("Trade"), skins = Saved("Skins");
    EXPECT_EQ(Gems(), trade.Find("$")->Find("Hard")->AsNumber());
    for (const auto& [skin, data] : skins.Find("OwnedSkins")->Members())
        EXPECT_TRUE(Logic<Data::SkinsSlot>().OwnedSkins().Contains(skin)) << skin;
    for (const std::string place : {"City", "Harbor"}) {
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

TEST_F(OldSavesTest, PayNoGoalTwiceAndPassOverNone) {
    for (const std::string place : {"City", "Harbor"}) {
        if (place != "City")
            Visit(place);
        const auto before = Goals(FirstGame / "quests.tsv", place),
                   now = Goals(ProjectPath("Assets/Tables/quests.tsv"), place);
        const Engine::Json saved = Saved("Location_" + place);
        const auto reached = size_t(saved.Find("ArchivedQuestCount")->AsNumber());
        ASSERT_GT(reached, 15u);
        std::set<std::string> open(now.begin(), now.end()), paid;
        for (size_t i = 0; i < reached; ++i)
            if (!before[i].starts_with("true")) // those count from when they begin
                open.erase(before[i]);

        int collected = 0;
        for (int goal = ReachGoal(); goal >= 0; goal = ReachGoal()) {
            paid.insert(now[size_t(goal)]);
            if (++collected == 5)
                Restart();
        }
        EXPECT_EQ(paid, open) << place;
    }
}
