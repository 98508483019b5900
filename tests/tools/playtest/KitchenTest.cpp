// The kitchen in the real game: what is cooked, and how players see it.
#include "tools/playtest/Playtest.h"

#include "Game/Controller/Items/CartsController.h"
#include "Game/Controller/LocationScope.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/device/Input.h"
#include "engine/runtime/Log.h"
#include "engine/scene/Scene.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Game;
using Engine::SceneObject;
using Engine::Scenes;

namespace {

const std::string Own = "KitchenModal(1)/Panel/Own/", Goods = "UIScope/Goods";

class KitchenTest : public testing::Test {
protected:
    KitchenTest() { playtest.Seconds(6); }
    ~KitchenTest() override {
        for (const Engine::LogEntry& entry : Engine::Log::Entries())
            EXPECT_LT(entry.level, Engine::LogLevel::Error) << entry.text;
    }

    static SceneObject* Find(const std::string& path) { return Scenes::Current().FindObject(path); }
    static std::string TextOf(const std::string& path) { return Find(path)->Get<Engine::Text>()->PlainText(); }
    static bool CanServe(const std::string& dish) {
        return Find(Own + "Dishes/" + dish + "/Serve")->Get<Engine::Button>()->IsInteractable();
    }
    static const Controller::CartController& FoodCart() {
        return *Scenes::Current()
                    .FindFirst<Controller::LocationScope>()
                    ->Container()
                    .Get<Controller::CartsController>()
                    .TryGet(Data::CartIds::TryGet("FoodCart"));
    }
    void Tap(const std::string& path) {
        playtest.Tap(path);
        playtest.Seconds(0.7);
    }

    ContentFolder player;
    Playtest playtest{{.saveFolder = player.Path()}};
};

TEST_F(KitchenTest, TheDishChangesBetweenTheFeasts) {
    Tap("Place/Modules/Kitchen");
    EXPECT_TRUE(Find(Own + "Busy")->IsActive());
    EXPECT_FALSE(CanServe("Porridge") || CanServe("Stew"));
    playtest.Seconds(2 * 60);
    EXPECT_FALSE(Find(Own + "Busy")->IsActive());
    EXPECT_TRUE(!CanServe("Porridge") && CanServe("Stew"));
    EXPECT_EQ(TextOf(Own + "Today/Serving"), " -1   +25  ");
    Tap(Own + "Dishes/Stew/Serve");
    EXPECT_TRUE(CanServe("Porridge") && !CanServe("Stew"));
    EXPECT_EQ(TextOf(Own + "Today/Serving"), " -3   +45  ");
    EXPECT_EQ(TextOf(Own + "Dishes/Stew/Serve/Label"), " On the table\n 3 each");
    EXPECT_EQ(TextOf(Own + "Dishes/Porridge/Serve/Label"), "Serve it\n 1 each");
}

TEST_F(KitchenTest, ACartTellsWhatItCarriesWhileItIsFilled) {
    SceneObject& signs = *Find(Goods);
    ASSERT_EQ(signs.Children().size(), 1u) << "nobody washes at breakfast";
    int made = 0;
    for (int i = 0; i < 60 && made == 0; i++) {
        playtest.Seconds(0.5);
        made = int(signs.Children().size()) - 1;
    }
    EXPECT_EQ(made, 1) << "a dish pops up";
    const std::string load = std::to_string(FoodCart().ItemsCount()) + "/12";
    EXPECT_EQ(signs.Children().front()->Find("Label")->Get<Engine::Text>()->PlainText(), load);
    playtest.Seconds(3.9);
    EXPECT_EQ(signs.Children().size(), 1u);
    playtest.Seconds(2 * 60);
    EXPECT_TRUE(signs.Children().empty() || !signs.Children().front()->Find("Label"));
}

} // namespace
