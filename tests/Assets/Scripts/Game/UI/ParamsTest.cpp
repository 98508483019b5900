#include "Screen.h"

#include "Game/Data/Params/ParamsInfo.h"
#include "Game/UI/Controls/Badge.h"
#include "Game/UI/Params/ParamUI.h"
#include "Game/UI/Params/ParamsUITargetProvider.h"
#include "engine/canvas/Text.h"

namespace Game::UI {

using namespace Engine;
using Data::ParamIds;

namespace {

class ParamsTest : public ScreenTest {
protected:
    ParamsTest() {
        content.Write("Resources/Params.json", R"({"$type": "Game.Data.ParamsInfo", "params": [
            {"id": "MoneyGeneration", "icon": "money_soft", "charge": "Positive"},
            {"id": "UpgradeDuration", "icon": "time", "charge": "Negative"}]})");
        scope.Instance(*Assets::Load<Data::ParamsInfo>("Params"));
    }
    SceneObject& Make(const std::string& record) {
        content.Write("Templates/Made.json", record);
        return Template("Made").Make(Scenes::Current().Active().Root(), &scope);
    }
};

TEST_F(ParamsTest, ChangesAreGoodOrBadNews) {
    auto& ui = *Make(R"({"text": "", "ParamUI": {}})").Get<ParamUI>();
    const std::string good = "<color=#25CE69>", bad = "<color=#E0503C>";
    struct Case {
        const char* param;
        double now, next;
        bool multiplier;
        std::string change;
    };
    for (const Case& c : {Case{"MoneyGeneration", 100, 120, false, " " + good + "+20"},
                          Case{"UpgradeDuration", 100, 120, false, " " + bad + "+20"},
                          Case{"UpgradeDuration", 100, 80, false, " " + good + "\u200B-20"},
                          Case{"MoneyGeneration", 2, 3, true, " " + good + "x2"},
                          Case{"MoneyGeneration", 0, 3, true, ""}, Case{"MoneyGeneration", 7, 7.0001, false, ""}}) {
        ui.Show(*ParamIds::TryGet(c.param), c.now, c.next, c.multiplier);
        const std::string& text = ui.Label().GetText();
        EXPECT_THAT(text, testing::EndsWith(FormatNumber(c.now, "F0") + c.change)) << c.param;
    }
    ui.Show(*ParamIds::TryGet("Hp"), 3, 4, false);
    EXPECT_THAT(ui.Label().GetText(), testing::EndsWith("=3"));
}

TEST_F(ParamsTest, WindowsLiftCounters) {
    SceneObject& screen =
        Make(R"({"Canvas": {"overridesSorting": true, "sortingOrder": 7}, "ParamsUITargetProvider": {},
        "kids": [{"name": "Crowns", "size": [9, 9]}, {"name": "Others", "size": [9, 9]}]})");
    auto& targets = *screen.Get<ParamsUITargetProvider>();
    auto* const crowns = screen.Find("Crowns")->Get<Rectangle>();
    auto* const others = screen.Find("Others")->Get<Rectangle>();
    targets.RegisterTarget("Soft", *crowns);
    EXPECT_THROW(targets.RegisterTarget("Soft", *others), std::logic_error);
    EXPECT_EQ(targets.GetTarget("Soft"), crowns);
    EXPECT_EQ(targets.GetTarget("Hard"), nullptr);

    targets.ShowTarget(screen.Get<Canvas>(), "Soft");
    targets.ShowTarget(screen.Get<Canvas>(), "Soft");
    const Canvas& lifted = *crowns->Object().Get<Canvas>();
    EXPECT_EQ(lifted.Order(), 8);
    EXPECT_FALSE(lifted.takesTouches);
    targets.HideAllTargets();
    EXPECT_FALSE(lifted.overridesSorting);
    EXPECT_TRUE(lifted.takesTouches);

    crowns->Object().Destroy();
    Wait(0.1);
    targets.RegisterTarget("Soft", *others);
    EXPECT_EQ(targets.GetTarget("Soft"), others);
}

TEST_F(ParamsTest, BadgesCallUntilThePlayerHasLooked) {
    SceneObject& object = Make(R"({"Canvas": {}, "Badge": {"body": "Mark", "icon": "Mark"},
        "kids": [{"name": "Mark", "text": "!"}]})");
    auto& badge = *object.Get<Badge>();
    const auto isShown = [&] {
        Wait(0.5);
        return object.Find("Mark")->LocalScale().x == 1;
    };
    Wait(0.1);
    struct Step {
        int missed;
        bool isShown;
    };
    for (const Step step : {Step{0, false}, Step{3, true}, Step{1, true}, Step{0, false}, Step{1, true}}) {
        badge.SetMissed(step.missed);
        EXPECT_EQ(isShown(), step.isShown) << step.missed;
    }
    badge.Obsolete();
    EXPECT_FALSE(isShown());
    badge.SetMissed(1);
    EXPECT_FALSE(isShown());
    badge.SetMissed(2);
    EXPECT_TRUE(isShown());
}

} // namespace
} // namespace Game::UI
