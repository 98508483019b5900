// The kitchen in the real game: what is cooked, and how players see it.
#include "GameTest.h"

#include "Game/Controller/Items/CartsController.h"
#include "engine/canvas/Text.h"

using namespace Game;
using Engine::SceneObject;

namespace {

const std::string Own = "KitchenModal(1)/Panel/Own/", Goods = "UIScope/Goods";

struct KitchenTest : GameTest {
    static bool CanServe(const std::string& dish) { return CanPress(Own + "Dishes/" + dish + "/Serve"); }
    static const Controller::CartController& FoodCart() {
        return *Logic<Controller::CartsController>().TryGet(Data::CartIds::TryGet("FoodCart"));
    }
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
    for (int i = 0; i < 120 && made == 0; i++) {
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

TEST_F(KitchenTest, NobodySitsWhereTheCookServes) {
    SceneObject& cart = *Find("Carts/Food cart");
    const SceneObject& stop = *Find("Place/Modules/Sector/Cart's stop");
    cart.SetPosition(stop.Position());
    cart.SetRotation(stop.Rotation());
    for (const std::string table : {"", "_1", "_2", "_3"})
        for (const std::string seat : {"Seat 1", "Seat 2", "Level2/Seat 3"}) {
            const SceneObject* const place = Find("Place/Modules/Sector/DinningRoom" + table + "/" + seat);
            ASSERT_TRUE(place) << table << seat;
            EXPECT_GT((place->Position() - cart.Find("Serving")->Position()).Length(), 0.5f) << place->Path();
        }
}

} // namespace
