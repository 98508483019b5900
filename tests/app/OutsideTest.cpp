// The whole game and the world outside.
#include "app/Game.h"

#include "Core/Analytics/IAnalyticsController.h"
#include "Core/Trade/MoneyAds.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Boosts/GiftController.h"
#include "Game/Controller/Boosts/IncomeMultiplierController.h"
#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Data/Ids/Ids.h"
#include "Game/UI/HUD/HUDModal.h"
#include "engine/canvas/Text.h"
#include "engine/device/Http.h"
#include "engine/device/Journal.h"
#include "engine/scene/Scene.h"
#include "packages/localization/Localizator.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>
#include <regex>

using namespace Engine;

namespace {

Scope& Logic() {
    return Scenes::Current().FindFirst<Game::Controller::ControllerScope>()->Container();
}

// Takes the records of the metrics.
struct Server : Trackable {
    Server() {
        Program::Part<Http>().Answer("local:/events", {this, [this](const HttpRequest& request) {
                                                           events.push_back(Json::Parse(request.form->at(0).second));
                                                           return HttpResponse{.status = 200};
                                                       }});
    }
    // A property of the player as the latest record of that event tells it.
    Json Told(const std::string& name, const char* property) const {
        for (auto event = events.rbegin(); event != events.rend(); ++event)
            if (event->Find("event_name")->AsText() == name) {
                const Json user = Json::Parse(event->Find("user_properties")->AsText());
                return user.Find(property) ? *user.Find(property) : Json();
            }
        return {};
    }
    std::vector<Json> events;
};

} // namespace

TEST(Outside, NobodyIsAskedWithoutAnAddress) {
    const ContentFolder player;
    App::Game game({.saveFolder = player.Path()});
    Trackable listener;
    Program::Part<Http>().OnRequest.AddListener(&listener, [](const std::string& to) { ADD_FAILURE() << to; });
    game.Loop().Run(6, 0.1);
    Logic().Get<Core::TradeController>().Pay(std::make_shared<Core::MoneyAds>("Bank"));
    game.Loop().Run(60, 0.1);
}

TEST(Outside, EveryTextOfTheScreenFollowsTheLanguageAtOnce) {
    const ContentFolder player;
    App::Game game({.saveFolder = player.Path(), .settings = R"({"lessons": false})"});
    game.Loop().Run(6, 0.1);
    Korvane::Localization::Localizator::SetLanguage(Korvane::Localization::SystemLanguage::Russian);
    const auto texts = Scenes::Current().FindFirst<Game::UI::HUDModal>()->Object().GetAllInChildren<Text>();
    ASSERT_GT(texts.size(), 10u);
    for (const Text* const text : texts) {
        const std::string words = std::regex_replace(text->GetText(), std::regex("<[^>]*>"), "");
        EXPECT_FALSE(std::regex_search(words, std::regex("[A-Za-z]{2}"))) << words;
    }
}

TEST(Outside, TheMetricsKnowWhereThePlayerIs) {
    const ContentFolder player;
    App::Game game({.saveFolder = player.Path(), .settings = R"({"metricsServer": "local:/events"})"});
    const Server server;
    game.Loop().Run(6, 0.1);
    auto& locations = Logic().Get<Game::Controller::LocationsController>();
    auto& harbor = *Game::Data::LocationId::FindNamed("Harbor");
    locations.Own(harbor);
    locations.TrySetLocation(harbor);
    game.Loop().Run(10, 0.1);
    locations.TrySetLocation(*Game::Data::LocationId::FindNamed("City"));
    game.Loop().Run(10, 0.1);
    Logic().Get<Core::IAnalyticsController>().LogEvent("home", {});
    game.Loop().Run(1, 0.1);
    EXPECT_EQ(server.Told("home", "m_location_times_entered"), Json(2));
    EXPECT_EQ(server.Told("home", "player_location"), Json("City"));
    EXPECT_EQ(server.Told("home", "player_staff_chef"), Json(1));
    EXPECT_EQ(server.Told("home", "m_location_owned_last"), Json("Harbor"));
}

TEST(Outside, TheAnalyticsHearOfGiftsAndOfMoreIncome) {
    const ContentFolder player;
    App::Game game({.saveFolder = player.Path()});
    game.Loop().Run(6, 0.1);
    Scope& city = Scenes::Current().FindFirst<Game::Controller::LocationScope>()->Container();
    auto& gift = city.Get<Game::Controller::GiftController>();
    gift.Activate(true);
    game.Loop().Run(62, 0.5);
    const double worth = gift.Gift().Value().money->Amount();
    gift.Apply();
    city.Get<Game::Controller::IncomeMultiplierController>().AddTime();

    const auto told = [](std::string_view event, const char* property) {
        for (const Json& line : Program::Part<Journal>().Read())
            if (line.Find("service")->AsText() == "Firebase" && line.Find("event") &&
                line.Find("event")->AsText() == event)
                return *line.Find("properties")->Find(property);
        return Json();
    };
    EXPECT_GT(worth, 0);
    EXPECT_EQ(told("Gift_Get", "Money"), Json(worth));
    EXPECT_EQ(told("Income_Multiplier", "Time"), Json(720.0));
}
