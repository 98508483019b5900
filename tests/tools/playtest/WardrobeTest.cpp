// Chests with clothes, and who wears them, in the real game.
#include "GameTest.h"

#include "Core/Trade/TradeController.h"
#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Skins/SkinsController.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Skins/SkinsInfo.h"
#include "Game/View/Units/UnitView.h"
#include "engine/canvas/Rectangle.h"
#include "engine/scene/ModelView.h"
#include "packages/localization/Localizator.h"
#include "tests/tools/playtest/Windows.h"

using Engine::SceneObject;
using Engine::Scenes;
using Game::Data::ParamIds;

namespace {

const std::string Chest = "ShopModal(1)/Panel/List/Sections/SkinChests/Chest", Popup = "ChestPopupModal(2)/Panel/";

struct WardrobeTest : GameTest {
    static auto& Logic() { return Scenes::Current().FindFirst<Game::Controller::ControllerScope>()->Container(); }
    static auto& Locations() { return Logic().Get<Game::Controller::LocationsController>(); }
    static double Points() { return *Locations().CurrentLocation().Value()->Params().TryGetParam(ParamIds::Merge()); }
    // What a unit has on its head.
    static std::string HatOf(const char* unit) {
        for (const auto* const view : Scenes::Current().FindAll<Game::View::UnitView>())
            if (view->Object().name == unit) {
                const auto& slots = view->Object().Find("Body")->Get<Engine::ModelView>()->Model().with;
                const auto hat = slots.find("hat");
                return hat == slots.end() ? "" : hat->second;
            }
        return "nobody";
    }
    // The same in the portrait below that object: how large the parts of the hat are.
    static std::vector<Engine::Vector2> HatIn(const SceneObject& portrait) {
        std::vector<Engine::Vector2> hat;
        for (const SceneObject* const part : portrait.Children())
            if (portrait.name == "Hat")
                hat.push_back(part->Get<Engine::Rectangle>()->Size());
            else if (hat.empty() && part->IsSwitchedOn())
                hat = HatIn(*part);
        return hat;
    }
};

TEST_F(WardrobeTest, ChestsGiveSomethingNewUntilNothingIsLeft) {
    Logic().Get<Core::TradeController>().Earn(std::make_shared<Game::Data::MoneyParam>(ParamIds::Merge(), 3300));
    Tap("HUDModal(0)/Dock/Shop");
    Tap("ShopModal(1)/Panel/Categories/SkinChests");
    EXPECT_FALSE(Find(Chest + "/View/Chest")->Children().empty()) << "one sees what one buys";
    std::set<std::string> found;
    for (int chest = 0; chest < 20; chest++) {
        Tap(Chest);
        EXPECT_FALSE(Find(Popup + "Picture/Chest")->Children().empty());
        Tap(Popup + "Buy");
        EXPECT_TRUE(found.insert(TextOf("NewSkinPopupModal(2)/Panel/Name")).second);
        EXPECT_THAT(TextOf("NewSkinPopupModal(2)/Panel/Tag"), testing::AnyOf("Common", "Fine", "Royal"));
        EXPECT_FALSE(Find("HUDModal(0)")->IsActive()) << "no money was won";
        Tap("NewSkinPopupModal(2)/Panel/Close");
    }
    EXPECT_EQ(Points(), 300);
    Tap(Chest);
    EXPECT_EQ(TextOf(Popup + "Buy/Label"), "Nothing left to find!");
    Tap(Popup + "Buy");
    EXPECT_EQ(Points(), 300);
}

TEST_F(WardrobeTest, AChestThatHasNothingToGiveCostsNothing) {
    Logic().Get<Core::TradeController>().Earn(std::make_shared<Game::Data::MoneyParam>(ParamIds::Merge(), 1500));
    Tap("HUDModal(0)/Dock/Shop");
    Tap("ShopModal(1)/Panel/Categories/SkinChests");
    Tap(Chest);
    auto& skins = Logic().Get<Game::Controller::SkinsController>();
    for (const auto& skin : Logic().Get<Game::Data::SkinsInfo>().All())
        if (!skins.IsUnlockedSkins(*skin))
            skins.TryUnlockSkin(skin);
    Tap(Popup + "Buy");
    EXPECT_FALSE(Find("NewSkinPopupModal(2)"));
    EXPECT_EQ(Points(), 1500);
}

TEST_F(WardrobeTest, AHatIsPutOnByAllAtOnce) {
    const std::string wardrobe = "SkinsModal(2)/Panel/List/Groups/";
    EXPECT_EQ(HatOf("Chef"), "");
    Logic().Get<Core::TradeController>().Earn(std::make_shared<Game::Data::MoneyParam>(ParamIds::Merge(), 3000));
    Tap("HUDModal(0)/Dock/Shop");
    Tap("ShopModal(1)/Panel/Categories/SkinChests");
    for (int chest = 0; chest < 20; chest++) {
        Tap(Chest);
        Tap(Popup + "Buy");
        Tap("NewSkinPopupModal(2)/Panel/Close");
    }
    Back();
    const auto isCalling = [] { return Find("HUDModal(0)/Dock/Staff/Clothes")->LocalScale().x > 0.5f; };
    EXPECT_TRUE(isCalling());
    Tap("HUDModal(0)/Dock/Staff");
    EXPECT_FALSE(isCalling());
    EXPECT_GT(Find("UnitsStaffModal(1)/Panel/Wardrobe/Badge")->LocalScale().x, 0.5f) << "the way goes on here";
    Tap("UnitsStaffModal(1)/Panel/Wardrobe");
    playtest.Do("scroll SkinsModal(2)/Panel/List -4");
    playtest.Seconds(1);
    Tap(wardrobe + "Chefs/Cards/TopHat");
    EXPECT_EQ(TextOf("SkinModal(3)/Panel/Name"), "Second-Helping Hat");
    Tap("SkinModal(3)/Panel/Select");
    EXPECT_EQ(TextOf("SkinModal(3)/Panel/Select/Label"), "Wearing it");
    EXPECT_EQ(HatOf("Chef"), "tophat");
    EXPECT_TRUE(Find(wardrobe + "Chefs/Cards/TopHat/Worn")->IsActive());
    EXPECT_FALSE(Find(wardrobe + "Chefs/Cards/Toque/Worn")->IsActive());
    EXPECT_EQ(HatIn(*Find("UnitsStaffModal(1)/Panel/List/Rows/Chef/Avatar")),
              HatIn(*Find(wardrobe + "Chefs/Cards/TopHat")));

    playtest.Restart();
    playtest.Seconds(7);
    EXPECT_EQ(HatOf("Chef"), "tophat");
    EXPECT_EQ(HatOf("Guard"), "") << "nobody asked him";
    Game::Data::LocationId& harbor = *Game::Data::LocationIds::TryGet("Harbor");
    Locations().Own(harbor);
    Locations().TrySetLocation(harbor);
    playtest.Seconds(3);
    EXPECT_EQ(HatOf("Chef"), "tophat");
}

TEST_F(WardrobeTest, WindowsFitInEveryLanguage) {
    using namespace Korvane::Localization;
    for (const SystemLanguage language : Localizator::Languages()) {
        Localizator::SetLanguage(language);
        Tap("HUDModal(0)/Dock/Shop");
        Tap("ShopModal(1)/Panel/Categories/SkinChests");
        ExpectTextsInPlace("ShopModal(1)");
        Tap(Chest);
        ExpectTextsInPlace("ChestPopupModal(2)");
        Back();
        Back();
        Tap("HUDModal(0)/Dock/Staff");
        Tap("UnitsStaffModal(1)/Panel/Wardrobe");
        ExpectTextsInPlace("SkinsModal(2)");
        Tap("SkinsModal(2)/Panel/List/Groups/Builders/Cards/HardHat");
        for (size_t skin = 0; skin < Logic().Get<Game::Data::SkinsInfo>().All().size(); skin++) {
            ExpectTextsInPlace("SkinModal(3)");
            Tap("SkinModal(3)/Panel/Stage/Next");
        }
        Back();
        Back();
        Back();
    }
}

} // namespace
