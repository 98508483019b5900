// The windows in which players build, upgrade and collect, in the real game.
#include "tools/playtest/Playtest.h"

#include "Core/Extensions/DoubleExtensions.h"
#include "Core/Trade/TradeController.h"
#include "Core/Trade/TradeSlot.h"
#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/UI/Bank/BankUI.h"
#include "Game/UI/UIScope.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/device/Input.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/scene/Scene.h"
#include "packages/localization/Localizator.h"
#include "tests/ContentFolder.h"
#include "tests/ProjectPath.h"
#include "tests/tools/playtest/FreeFood.h"
#include "tests/tools/playtest/Windows.h"

#include <gmock/gmock.h>
#include <malloc.h>
#include <sstream>

using Engine::SceneObject;
using Engine::Scenes;
using testing::ElementsAre;

namespace {

// The game's own table with other values for one row: the first one of that kind in the first location, or a later one.
struct Content : ContentFolder {
    Content() {
        std::ifstream file(ProjectPath("Assets/Tables/modules.tsv"));
        std::stringstream table;
        table << file.rdbuf();
        text = table.str();
        Set("City\tRoom\t", 1, 0, "120"); // seconds that it takes to build the second room
        Set("City\tBed\t", 0, 4, "9000"); // the first bed costs more than the one beside it
        Write("Tables/modules.tsv", text);
    }
    void Set(const std::string& row, int skipped, int cell, const std::string& value) {
        size_t at = text.find(row);
        while (skipped--)
            at = text.find(row, at + 1);
        at += row.size();
        while (cell--)
            at = text.find('\t', at) + 1;
        text.replace(at, text.find_first_of("\t\n", at) - at, value);
    }
    std::string text;
};

SceneObject* Find(const std::string& path) {
    return Scenes::Current().FindObject(path);
}

class WindowsTest : public testing::Test {
protected:
    WindowsTest() { playtest.Seconds(6); }
    ~WindowsTest() override {
        for (const Engine::LogEntry& entry : Engine::Log::Entries())
            EXPECT_LT(entry.level, Engine::LogLevel::Error) << entry.text;
    }

    template <class T>
    static T& Logic() {
        return Scenes::Current().FindFirst<Game::Controller::ControllerScope>()->Container().Get<T>();
    }
    static Game::Controller::LocationController& City() {
        return *Logic<Game::Controller::LocationsController>().CurrentLocation().Value();
    }
    static Game::Controller::ModuleController& Module(const char* descriptor) {
        return *City().TryGet(Game::Data::ModuleDescriptor(descriptor));
    }
    static void Own(const char* module) {
        Module(module).Upgrade();
        Module(module).FinishUpgrade();
    }
    static double Crowns() { return *City().RootModule().TryGetParam(Game::Data::ParamIds::MoneySoft()); }
    static double Gems() { return Logic<Core::TradeSlot>().GetMoney("Hard"); }
    static void Earn(double crowns) {
        Logic<Core::TradeController>().Earn(
            std::make_shared<Game::Data::MoneyParam>(Game::Data::ParamIds::MoneySoft(), crowns));
    }

    static std::string TextOf(const std::string& path) { return Find(path)->Get<Engine::Text>()->PlainText(); }
    void Tap(const std::string& path) {
        playtest.Tap(path);
        playtest.Seconds(0.5);
    }

    // The time runs from when somebody is at work there.
    void WaitForBuilder(const char* module) {
        const float whole = Module(module).UpgradeDurationRemain();
        for (int i = 0; i < 1200 && Module(module).UpgradeDurationRemain() == whole; i++)
            playtest.Frames(1);
    }

    void ComeBack(double hours) {
        playtest.Restart(hours);
        playtest.Seconds(7);
    }

    Content content;
    ContentFolder player;
    Playtest playtest{{.saveFolder = player.Path(), .contentFolders = {WithFreeFood(content).Path()}}};
};

TEST_F(WindowsTest, ARoomIsPaidBuiltAndFinishedForGems) {
    const std::string panel = "ModuleConstructionModal(1)/Panel/";
    Tap("Place/Modules/Rooms/Room_1");
    EXPECT_FALSE(Find(panel + "Build")->Get<Engine::Button>()->IsInteractable());
    Tap(panel + "Build");
    EXPECT_EQ(Find(panel + "Build/Tip")->Get<Engine::CanvasGroup>()->alpha, 1) << "a word for those who try";
    EXPECT_EQ(TextOf(panel + "Build/Tip/Text"), "More crowns arrive every hour.");
    EXPECT_EQ(Module("Room_1").Level(), 0);
    Earn(1000);
    const double before = Crowns();
    Tap(panel + "Build");
    EXPECT_EQ(Crowns(), before - 260);
    WaitForBuilder("Room_1");
    playtest.Seconds(0.5);
    EXPECT_THAT(TextOf(panel + "Progress/Bar/Time"), testing::MatchesRegex("01:5[0-9] to go"));
    EXPECT_THAT(TextOf("UIScope/Sites/Site/Bar/Time"), testing::StartsWith("01:5"));

    ComeBack(0);
    Tap("BankModal(1)/Panel/Gain/Choices/Collect"); // what the seconds in between brought
    Tap("Place/Modules/Rooms/Room_1");
    EXPECT_EQ(Module("Room_1").Level(), 0);
    const double gems = Gems();
    Tap(panel + "Finish");
    EXPECT_EQ(Gems(), gems - 10);
    EXPECT_EQ(Module("Room_1").Level(), 1);
    EXPECT_FALSE(Find("ModuleConstructionModal(1)"));
    EXPECT_FALSE(Find("UIScope/Sites/Site"));
}

TEST_F(WindowsTest, ASiteBecomesARoomByItself) {
    Earn(1000);
    Tap("Place/Modules/Sector");
    Tap("ModuleConstructionModal(1)/Panel/Build");
    WaitForBuilder("Sector");
    playtest.Seconds(9);
    EXPECT_FALSE(Module("Sector").IsOwned());
    EXPECT_TRUE(Find("ModuleConstructionModal(1)"));
    playtest.Seconds(2);
    EXPECT_TRUE(Module("Sector").IsOwned());
    EXPECT_FALSE(Find("ModuleConstructionModal(1)"));
}

TEST_F(WindowsTest, ARoomIsUpgradedPartByPart) {
    const std::string panel = "ModuleUpgradeModal(1)/Panel/";
    const auto levels = [&] {
        std::vector<std::string> all;
        for (SceneObject* const toggle : Find(panel + "Toggles")->Children())
            all.push_back(toggle->Find("Level")->Get<Engine::Text>()->PlainText());
        return all;
    };
    Earn(1e6);
    Tap("Place/Modules/Rooms/Room");
    EXPECT_THAT(levels(), ElementsAre("1/6", "New", "New"));
    Tap(panel + "Toggles/bed");
    EXPECT_EQ(TextOf(panel + "Upgrade/Label"), "Buy it");
    for (const char* const income : {"8", "8 +18", "26 +40", "66 +79", "145 +175", "320 +385"}) {
        EXPECT_EQ(TextOf(panel + "Card/Effects/Line/Value"), income);
        Tap(panel + "Upgrade");
    }
    EXPECT_EQ(TextOf(panel + "Card/Effects/Line/Value"), "705");
    EXPECT_EQ(Module("Bed_1").Level(), 6);
    EXPECT_FALSE(Find(panel + "Upgrade")->IsActive());
    EXPECT_TRUE(Find(panel + "Best")->IsActive());
    EXPECT_THAT(levels(), ElementsAre("1/6", "MAX", "New"));
}

TEST_F(WindowsTest, GreyButtonsNameTheTrueReason) {
    const std::string panel = "ModuleUpgradeModal(1)/Panel/";
    Earn(1e6);
    City().RootModule().TryGetParam(Game::Data::ParamIds::TryGet("GuestsCapacityMax"))->Set(0);
    Tap("Place/Modules/Rooms/Room");
    Tap(panel + "Toggles/bed");
    Tap(panel + "Upgrade");
    EXPECT_EQ(TextOf(panel + "Upgrade/Tip/Text"), "No place is left for another guest.");
}

// A module may open a section of the shop.
struct ShopWindow : Engine::Component {
    const Game::Data::StoreCategory* category = nullptr;
    static void Describe(Engine::Description<ShopWindow>& d) {
        d.Bases<Component>();
        d.Injected(&ShopWindow::category);
    }
};

TEST(ModuleWindowsTest, KnowWhatTheyAreAbout) {
    ContentFolder content;
    content.Write("Templates/Shop.json", R"({"name": "Shop", "CanvasModal": {}, "Canvas": {}, "ShopWindow": {}})");
    content.Write("Templates/UIScope.json", R"({"name": "UIScope", "UIScope": {"modulesModals": [
        {"$type": "Game.UI.UIScope.ShopModal", "id": "Kitchen", "info": "Shop", "category": "Crystals"}]}})");
    Playtest playtest({.contentFolders = {content.Path()}});
    Engine::Class::Register<ShopWindow>();
    playtest.Seconds(6);
    auto& location = *Scenes::Current().FindFirst<Game::View::LocationView>();
    location.OnModuleIntent(Find("Place/Modules/Kitchen")->Get<Game::View::ModuleView>());
    EXPECT_EQ(*Scenes::Current().FindFirst<ShopWindow>()->category, Game::Data::StoreCategory::Crystals);
}

TEST_F(WindowsTest, InventorsAddAreas) {
    const std::string dock = "HUDModal(0)/Dock/Research", card = "ResearchAreaModal(1)/Panel/Cards/Area/";
    EXPECT_FALSE(Find(dock)->IsActive()) << "there is no place for inventors";
    Own("EngineeringBureau");
    Tap(dock);
    EXPECT_EQ(TextOf(card + "Needs/Modules"), " Bandage Ward");
    Tap(card + "Start");
    EXPECT_FALSE(Find(card + "Progress")->IsActive());
    Own("Infirmary");
    EXPECT_FALSE(Find(card + "Needs")->IsActive());
    Tap(card + "Start");
    playtest.Seconds(0.5);
    EXPECT_THAT(TextOf(card + "Progress/Value"), testing::StartsWith("00:19:2")) << "a loft saves half a minute";

    ComeBack(0.25);
    playtest.Press(Engine::Key::Back); // what the resort earned
    playtest.Seconds(1);
    Tap(dock);
    EXPECT_THAT(TextOf(card + "Progress/Value"), testing::StartsWith("00:04:"));
    const double gems = Gems();
    EXPECT_FALSE(Module("FightingArena").IsOwned());
    Tap(card + "Finish");
    EXPECT_EQ(Gems(), gems - 1) << "the less time is left, the cheaper";
    EXPECT_TRUE(Find(card + "Done")->IsActive());
    EXPECT_FALSE(Find(card + "Finish")->IsActive());
    EXPECT_TRUE(Module("FightingArena").IsOwned());
}

TEST_F(WindowsTest, WhatTheResortEarnedIsPaidOnce) {
    const std::string panel = "BankModal(1)/Panel/";
    const double income = *City().RootModule().TryGetParam(Game::Data::ParamIds::TryGet("MoneyGeneration"));
    ComeBack(5);
    EXPECT_EQ(TextOf(panel + "Amounts/Soft"), " +" + Core::ToPostfixNotation(60 * income));
    ComeBack(0); // gone without collecting
    double before = Crowns();
    Tap(panel + "Gain/Choices/Collect");
    EXPECT_NEAR(Crowns(), before + 60 * income, 1);
    ComeBack(0);
    EXPECT_THAT(TextOf(panel + "Gain/Away/Time"), testing::MatchesRegex("You were away for .*s"));

    ComeBack(5);
    auto& bank = *Scenes::Current().FindFirst<Game::UI::BankUI>();
    before = Crowns();
    bank.SetEnabled(false);
    playtest.Seconds(0.5);
    EXPECT_FALSE(Find("BankModal(1)"));
    EXPECT_EQ(Crowns(), before);
    bank.SetEnabled(true);
    playtest.Seconds(0.5);
    const double gems = Gems();
    Tap(panel + "Gain/Choices/Triple");
    EXPECT_EQ(Gems(), gems - 30);
    EXPECT_NEAR(Crowns(), before + 180 * income, 1);
    EXPECT_FALSE(Find("BankModal(1)"));
}

TEST_F(WindowsTest, PlotsSayWhatCanBeBuiltThere) {
    const std::string plot = "Place/Modules/Sector/Vacant/";
    EXPECT_EQ(TextOf(plot + "Name"), "East Wing");
    for (const int crowns : {139, 140}) {
        City().RootModule().TryGetParam(Game::Data::ParamIds::MoneySoft())->Set(crowns);
        EXPECT_EQ(Find(plot + "Ready")->IsActive(), crowns == 140);
        EXPECT_EQ(TextOf(plot + (crowns == 140 ? "Price/Amount" : "DearPrice/Amount")), "140");
    }
}

TEST_F(WindowsTest, WhatStandsInARoomOpensIt) {
    struct Case {
        std::string thing, window, title;
    };
    for (const auto& [thing, window, title] : {Case{"Kitchen/KitchenBurner", "KitchenModal(1)", "Royal Kitchen"},
                                               Case{"Rooms/Room/Bed/Vacant", "ModuleConstructionModal(1)", "Feather Bed"},
                                               Case{"Sector/Vacant/Plus", "ModuleConstructionModal(1)", "East Wing"}}) {
        Tap("Place/Modules/" + thing);
        EXPECT_EQ(TextOf(window + "/Panel/Title"), title);
        playtest.Press(Engine::Key::Back);
        playtest.Seconds(0.6);
    }
}

TEST_F(WindowsTest, AFilmDoublesWhatTheResortEarned) {
    const std::string twice = "BankModal(1)/Panel/Gain/Choices/Double";
    const double income = *City().RootModule().TryGetParam(Game::Data::ParamIds::TryGet("MoneyGeneration"));
    ComeBack(5);
    const double before = Crowns();
    Tap(twice);
    ComeBack(0); // in the middle of the film
    Tap(twice);
    playtest.Do("key back");
    playtest.Seconds(1);
    EXPECT_EQ(Crowns(), before) << "nobody has seen a film to its end";
    Tap(twice);
    playtest.Seconds(14);
    EXPECT_NEAR(Crowns(), before + 120 * income, 1);
    EXPECT_FALSE(Find("BankModal(1)"));
}

TEST_F(WindowsTest, OpenAndCloseAHundredTimesInAPausedGame) {
    playtest.Restart(5);
    Engine::FrameLoop::Current().timeScale = 0;
    playtest.Seconds(7);
    EXPECT_TRUE(Find("BankModal(1)"));
    playtest.Press(Engine::Key::Back);
    playtest.Seconds(0.6);
    EXPECT_FALSE(Find("BankModal(1)"));

    const auto countComponents = [] {
        size_t count = 0;
        for (const auto& scene : Scenes::Current().Open())
            count += scene->Root().GetAllInChildren<Engine::Component>(true).size();
        return count;
    };
    const auto openAll = [&](int times) {
        for (const auto& [module, window] : {std::pair("Place/Modules/Rooms/Room", "ModuleUpgradeModal(1)"),
                                             {"Place/Modules/Rooms/Room_1", "ModuleConstructionModal(1)"},
                                             {"", "QuitModal(1)"}})
            for (int i = 0; i < times; i++) {
                *module ? playtest.Tap(module) : playtest.Press(Engine::Key::Back);
                playtest.Seconds(0.6);
                ASSERT_TRUE(Find(window));
                i % 2 ? playtest.Press(Engine::Key::Back) : playtest.Tap(window + std::string("/Panel/Close"));
                playtest.Seconds(0.6);
                ASSERT_FALSE(Find(window));
            }
    };
    openAll(2);
    const size_t components = countComponents(), memory = mallinfo2().uordblks;
    openAll(100);
    EXPECT_EQ(countComponents(), components);
    const size_t openings = 300, bytesForEach = 100; // less than any object that stays behind
    EXPECT_LT(mallinfo2().uordblks, memory + openings * bytesForEach);
}

TEST_F(WindowsTest, EveryTextStaysInItsPlaceInEveryLanguage) {
    using namespace Korvane::Localization;
    const std::vector<SystemLanguage> languages = Localizator::Languages(); // those of the game that ends
    EXPECT_GE(languages.size(), 4u);
    Own("EngineeringBureau");
    for (const SystemLanguage language : languages) {
        Localizator::SetLanguage(language);
        for (const auto& [module, window] : {std::pair("Rooms/Room", "ModuleUpgradeModal(1)"),
                                             {"Rooms/Room_1", "ModuleConstructionModal(1)"},
                                             {"Kitchen", "KitchenModal(1)"}}) {
            Tap(std::string("Place/Modules/") + module);
            ExpectTextsInPlace(window);
            playtest.Do("key back");
            playtest.Seconds(1);
        }
        Tap("HUDModal(0)/Dock/Research");
        ExpectTextsInPlace("ResearchAreaModal(1)");
        ComeBack(5);
        ExpectTextsInPlace("BankModal(1)");
        playtest.Do("key back");
        playtest.Seconds(1);
    }
}

} // namespace
