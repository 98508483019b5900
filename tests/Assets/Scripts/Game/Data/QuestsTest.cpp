#include "Core/RegisterCore.h"
#include "Core/Rewards/ComplexReward.h"
#include "Core/Rewards/MoneyReward.h"
#include "Core/Trade/IMoney.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Quests/EntityInfos.h"
#include "Game/Data/Quests/ParamGoalInfo.h"
#include "Game/Data/Quests/QuestsInfo.h"
#include "tests/Assets/Scripts/Game/Data/GameData.h"

#include <gmock/gmock.h>

namespace Game::Data {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Words = std::vector<std::string>;

struct Quests : testing::Test {
    Quests() { Core::RegisterCore(); }

    ContentFolder content;
    GameData data{content};
};

TEST_F(Quests, ArgumentsHaveNamesOrNumbers) {
    const auto parse = [](std::string_view text) {
        std::string all;
        for (const auto& [name, value] : QuestInfoFactory::ParseArgs(text))
            all += name + ":" + value + " ";
        return all;
    };
    EXPECT_EQ(parse("A;x=1;B"), "0:A x:1 1:B ");
    EXPECT_EQ(parse(""), "0: ");
    EXPECT_EQ(parse("x=1=2;x=3;"), "x:3 0: ");
}

TEST_F(Quests, CountWhatTheirWordsSay) {
    const struct {
        std::string_view type, words;
        Words suffixes; // none: there is no such thing to count
    } cases[] = {
        {"ads", "Rewarded", {"ads_rewarded", "ads"}},
        {"Ads", "1", {"ads_rewarded", "ads"}},
        {"Ads", "rewarded", {}},
        {"Ads", "7", {}},
        {"Currency", "Soft", {"currency_soft", "currency"}},
        {"Currency", "soft", {}},
        {"Login", "", {"login"}},
        {"Module", "Bed;Submodule", {"bed", "submodule", "module"}},
        {"Module", "", {"module"}},
        {"ModuleResearch", "Training;Nonsense", {"training", "module_research"}},
        {"ModuleResearch", "Nonsense", {}},
        {"Talents", "", {"talents"}},
        {"Units", "Guests", {"guests", "units"}},
        {"Units", "Nonsense", {"units"}},
        {"Dragons", "", {}},
    };
    for (const auto& [type, words, suffixes] : cases) {
        const auto entity = QuestInfoFactory::TryCreateEntity(" TRUE ", type, words);
        EXPECT_EQ(entity ? entity->EnumerateLocalizationSuffixes() : Words(), suffixes) << type << " " << words;
        EXPECT_TRUE(!entity || entity->IsRelative());
    }
}

TEST_F(Quests, GoalsFoldTheValuesOfModules) {
    const auto fold = [](std::string_view words) {
        const auto goal = std::dynamic_pointer_cast<ParamGoalInfo>(QuestInfoFactory::TryCreateGoal(words, "5"));
        ModuleInfo module(nullptr, nullptr);
        module.grades.resize(3);
        double result = 0;
        for (const double level : {1, 3, 2})
            result = goal->Aggregate(result, module, level);
        return result;
    };
    EXPECT_EQ(fold("Level"), 6);
    EXPECT_EQ(fold("Level;max"), 3);
    EXPECT_EQ(fold("Level;MaxCount"), 1);
    EXPECT_EQ(fold("Level;CountGreaterOrEqual=2"), 2);
    EXPECT_EQ(fold("Level;CountGreaterOrEqual=2;Max"), 3);

    EXPECT_FALSE(QuestInfoFactory::TryCreateGoal("Level", "many"));
    EXPECT_FALSE(QuestInfoFactory::TryCreateGoal("Level", "-1"));
    const auto time = std::dynamic_pointer_cast<ParamGoalInfo>(QuestInfoFactory::TryCreateGoal("BankDuration", "60"));
    EXPECT_EQ(time->Format(60), "60");
    time->Init(*Engine::Assets::Load<ParamsInfo>("Infos/ParamsInfo"));
    EXPECT_EQ(time->Format(60), "1m");
    EXPECT_EQ(QuestInfoFactory::TryCreateGoal("BankDuration;CountGreaterOrEqual=1", "1")->Format(2.6), "3");
}

TEST_F(Quests, RewardsAreMadeOfWords) {
    const struct {
        std::string_view type, words;
        Words money; // none: there is no such reward
    } cases[] = {
        {"Soft", "5%", {"Param/MoneySoft 0.05"}},
        {"Soft", "much", {}},
        {"Soft", "-50", {}},
        {"hard", "5", {"Hard 5"}},
        {"Hard", "5.5", {}},
        {"Hard", "-5", {}},
        {"Merge", "-5", {}},
        {"Complex", "Soft=100;DailyPoints=20;Hard=5", {"Param/MoneySoft 100", "Param/DailyPoints 20", "Hard 5"}},
        {"Complex", "100", {}},
        {"Complex", "Hard=5;complex=Hard=5", {"Hard 5"}},
    };
    for (const auto& [type, words, money] : cases) {
        Words parts;
        if (const auto reward = QuestInfoFactory::TryCreateReward(type, words))
            for (const auto& part : Core::Enumerate(reward)) {
                const auto& paid = *dynamic_cast<const Core::MoneyRewardInfo&>(*part).Money();
                parts.push_back(paid.Balance() + " " + Engine::FormatNumber(paid.Amount()));
            }
        EXPECT_EQ(parts, money) << type << " " << words;
    }
}

TEST_F(Quests, TheTableSaysWhatIsWrongWithIt) {
    const std::string good = "City\tMain\tfalse\tModule\tBed\tLevel;CountGreaterOrEqual=2\t2\tSoft\t20\n";
    content.Write("Tables/quests.tsv", "l\tt\tr\te\tea\tga\tgv\tr\tra\n\n" + good +
                                           "Atlantis\tMain\tfalse\tLogin\t\t\t1\tSoft\t1\n"
                                           "City\tmain\tfalse\tLogin\t\t\t1\tSoft\t1\n"
                                           "City\tMain\tfalse\tLogout\t\t\t1\tSoft\t1\n"
                                           "City\tMain\tfalse\tLogin\t\t\tl\tSoft\t1\n"
                                           "City\tMain\tfalse\tLogin\t\t\t1\tSoft\n"
                                           "City\tDaily\tyes\tUnits\tGusts\tLevl;Maxx\t1\tComplex\tHard=1;Sfot=5\n");
    const auto info = Engine::Assets::Load<QuestsInfo>("Infos/QuestsInfo");
    EXPECT_THAT(data.Complaints(),
                ElementsAre(AllOf(HasSubstr("row 4, column 1 (l): Unknown location: Atlantis"),
                                  HasSubstr("row 5, column 2 (t): Unknown quest type: main"),
                                  HasSubstr("row 6, column 4 (e): Unknown quest entity: City/Logout+"),
                                  HasSubstr("row 7, column 7 (gv): Unknown quest goal: City/Login+/+l"),
                                  HasSubstr("row 8, column 8 (r): Unknown quest reward: City/Login+/Soft+"),
                                  HasSubstr("row 9, column 3 (r): 'yes' isn't true or false"),
                                  HasSubstr("row 9, column 5 (ea): Not all of 'Gusts' means something"),
                                  HasSubstr("row 9, column 6 (ga): Not all of 'Levl;Maxx' means something"),
                                  HasSubstr("row 9, column 9 (ra): Not all of 'Hard=1;Sfot=5' means something"))));
    ASSERT_EQ(info->Quests().size(), 2u);
    const QuestInfo& beds = *info->Quests().front();
    EXPECT_EQ(beds.LocalizationId(), "quest_bed_level@CountGreaterOrEqual") << "the most specific that is translated";
    EXPECT_EQ(beds.Icon(), "");
}

TEST_F(Quests, DailyOnesHaveIconsAndFillChests) {
    const auto info = Engine::Assets::Load<QuestsInfo>("Infos/QuestsInfo");
    EXPECT_THAT(data.Complaints(), IsEmpty());
    const auto films = std::ranges::find_if(info->Quests(), [](const auto& quest) {
        return dynamic_cast<const AdsEntityInfo*>(quest->EntityInfo().get());
    });
    ASSERT_NE(films, info->Quests().end());
    EXPECT_EQ((*films)->Icon(), "ads");
    EXPECT_EQ(info->TryGet(ChestsIds::TryGet("Large"))->dailyPoints, 80);
    EXPECT_EQ(info->TryGet(nullptr), nullptr);
}

} // namespace Game::Data
