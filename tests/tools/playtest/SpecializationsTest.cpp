// What the ward is famous for: the window in which the player chooses it, and the quest that leads there.
#include "GameTest.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/View/Locations/LocationView.h"
#include "packages/localization/Localizator.h"
#include "tests/ProjectPath.h"
#include "tests/tools/playtest/FreeFood.h"
#include "tests/tools/playtest/Windows.h"

using namespace Game;
using Data::SpecializationIds;
using Engine::SceneObject;
using Engine::Scenes;
namespace Localizator = Korvane::Localization::Localizator;

namespace {

const std::string Ward = "WardModal(1)/Panel/Own", Choice = "SpecializationModal(2)/Panel/",
                  Question = "SpecializationResetModal(3)/Panel/";

// The first levels of the Steam Corner cost 5 and 10 crowns, and a quest asks for it.
const ContentFolder& WithCheapSteam(const ContentFolder& content) {
    std::ifstream file(ProjectPath("Assets/Tables/modules.tsv"));
    std::string text(std::istreambuf_iterator<char>(file), {});
    size_t at = text.find("City\tSteamCorner\t");
    for (const char* const price : {"5", "10"}) {
        at = text.find_first_of("123456789", at);
        text.replace(at, text.find('\t', at) - at, price);
        at = text.find('\n', at);
    }
    content.Write("Tables/modules.tsv", text);
    content.Write("Tables/quests.tsv",
                  "location\ttype\trelative\tentity\tentityArgs\tgoalArgs\tgoalValue\treward\trewardArgs\n"
                  "\t\t\t\t\t\t\t\t\n"
                  "City\tMain\tfalse\tModule\tSteamCorner\tLevel;CountGreaterOrEqual=1\t1\tHard\t1\n");
    return WithFreeFood(content);
}

struct Specializations : GameTest {
    Specializations() : GameTest({WithCheapSteam}) {
        Module("Infirmary").Upgrade();
        Module("Infirmary").FinishUpgrade();
        CloseCelebrations(playtest);
        playtest.Seconds(1);
    }
    static std::string Chosen() { return Module("Infirmary").specialization.Value()->Name(); }
    void OpenWard() {
        auto& location = *Scenes::Current().FindFirst<View::LocationView>();
        location.Interact(*location.TryGet(Data::ModuleDescriptor("Infirmary")), nullptr, 0);
        playtest.Seconds(1);
    }
};

} // namespace

TEST_F(Specializations, TheWardTakesOneAndGivesMostOfItsPriceBack) {
    OpenWard();
    Tap(Ward);
    EXPECT_FALSE(IsSeen(Choice + "Selected") || IsSeen(Choice + "Upgrade") || IsSeen(Choice + "Reset"));

    for (const int levels : {1, 2}) {
        const double before = Crowns();
        Tap(Choice + "Cards/Steam");
        EXPECT_EQ(TextOf(Choice + "Selected/Bonus"), " +5    +75   ");
        for (int level = 1; level <= levels; level++)
            Tap(Choice + "Upgrade");
        EXPECT_EQ(Chosen(), "Steam");
        EXPECT_EQ(Module("SteamCorner").Level(), levels);
        EXPECT_EQ(Crowns(), before - (levels == 1 ? 5 : 15));
        EXPECT_TRUE(IsSeen(Choice + "Cards/Herb/Lock"));
        EXPECT_FALSE(IsSeen(Choice + "Cards/Steam/Lock"));
        Tap(Choice + "Cards/Herb");
        EXPECT_TRUE(IsSeen(Choice + "Locked"));
        EXPECT_FALSE(IsSeen(Choice + "Upgrade"));

        Tap(Choice + "Reset");
        EXPECT_EQ(TextOf(Question + "Prizes/Reward"), levels == 1 ? " 3" : " 10") << "rounded down from 3.49999";
        Tap(Question + "Buttons/Clear");
        EXPECT_EQ(Chosen(), "None");
        EXPECT_EQ(Module("SteamCorner").Level(), 0);
        EXPECT_EQ(Crowns(), before - (levels == 1 ? 2 : 5));
    }
}

TEST_F(Specializations, TwoTapsChooseAndPayOnce) {
    OpenWard();
    Tap(Ward);
    Tap(Choice + "Cards/Steam");
    const double before = Crowns();
    const auto& button = *Scenes::Current().FindObject(Choice + "Upgrade")->Get<Engine::Rectangle>();
    for (int tap = 0; tap < 2; tap++)
        playtest.TapAt(button.ScreenBounds().Center());
    EXPECT_EQ(Crowns(), before - 5);
    playtest.Seconds(0.7);
    Tap(Choice + "Upgrade");
    EXPECT_EQ(Crowns(), before - 15);
}

TEST_F(Specializations, AQuestLeadsToTheOneThatItAsksFor) {
    Tap("HUDModal(0)/Goals/Quests/quest_module_level");
    EXPECT_TRUE(IsSeen(Choice + "Cards/Steam/Border"));
    EXPECT_FALSE(IsSeen(Choice + "Cards/Herb/Border"));

    Module("Infirmary").specialization.Set(SpecializationIds::TryGet("Steam"));
    while (Module("SteamCorner").IsNextGradeAvailable())
        Module("SteamCorner").Upgrade();
    Tap(Choice + "Cards/Herb");
    Tap(Choice + "Cards/Steam");
    EXPECT_TRUE(IsSeen(Choice + "Best"));
    EXPECT_FALSE(IsSeen(Choice + "Upgrade"));
    EXPECT_EQ(TextOf(Choice + "Selected/Bonus"), " 10    850   ") << "all that it gives";
}

TEST_F(Specializations, ABathGrowsBesideTheBestSteam) {
    Module("Infirmary").specialization.Set(SpecializationIds::TryGet("Steam"));
    for (auto* const module : {&Module("SteamCorner"), &Module("Bathroom")})
        while (module->IsNextGradeAvailable()) {
            ASSERT_THAT(module->GetNextGradeFailures(), testing::IsEmpty()) << "level " << module->Level();
            module->Upgrade();
            module->FinishUpgrade();
        }
}

TEST_F(Specializations, TheWardCallsWhileThereIsSomethingToDecideOrToPay) {
    OpenWard();
    const auto scaleOf = [](const char* part) { return Scenes::Current().FindObject(Ward + part)->LocalScale().x; };
    const auto isCalling = [&] { return std::pair(scaleOf("/Undecided") > 0.5f, scaleOf("/Better") > 0.5f); };
    const auto isHopping = [&] {
        playtest.Seconds(3.2);
        return scaleOf("/Face/Icon") > 1.05f;
    };
    EXPECT_EQ(isCalling(), std::pair(true, false));
    EXPECT_TRUE(isHopping());
    Module("Infirmary").specialization.Set(SpecializationIds::TryGet("Steam"));
    playtest.Seconds(1);
    EXPECT_EQ(isCalling(), std::pair(false, true));
    EXPECT_FALSE(isHopping());
    City().Params().TryGetParam(Data::ParamIds::MoneySoft())->Set(9);
    playtest.Seconds(1);
    EXPECT_EQ(isCalling(), std::pair(false, false)) << "the next level costs 10";
}

TEST_F(Specializations, EveryTextStaysInItsPlaceInEveryLanguage) {
    OpenWard();
    Tap(Ward);
    Tap(Choice + "Cards/Steam");
    Tap(Choice + "Upgrade");
    Tap(Choice + "Cards/Herb");
    Tap(Choice + "Reset");
    for (const auto language : Localizator::Languages()) {
        Localizator::SetLanguage(language);
        playtest.Frames(2);
        for (const char* const window : {"WardModal(1)", "SpecializationModal(2)", "SpecializationResetModal(3)"})
            ExpectTextsInPlace(window);
    }
}
