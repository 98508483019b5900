#include "Game/Controller/Events/RealEventsController.h"
#include "engine/device/Http.h"
#include "tests/Assets/Scripts/Game/Controller/Resort.h"
#include "tests/ContentFolder.h"

#include <gtest/gtest.h>

using namespace Game;

// Of two events with one name the first one counts; the other one must not end what that has opened.
TEST(RealEvents, ADuplicateTakesNoLocationAway) {
    const ContentFolder content;
    const auto event = [](int delay) {
        return R"({"id": "Garden", "icon": "event_garden", "scheduleInfo": {"$type": "Game.Data.RelativeScheduleInfo",
            "duration": 3600, "delayAfterFirstLaunch": )" +
               std::to_string(delay) +
               R"(}, "mechanicInfo": {"$type": "Game.Data.RealEventLocationInfo", "locationId": "Garden"}})";
    };
    content.Write("Resources/Infos/RealEventsInfo.json",
                  R"({"$type": "Game.Data.RealEventsInfo", "realEventInfos": [)" + event(0) + ", " + event(7200) +
                      "]}");
    Resort resort({.contentFolders = {content.Path()}, .settings = R"({"timeServer": "local:/late"})"});
    auto& locations = resort.Get<Controller::LocationsController>();
    auto& garden = *Data::LocationIds::TryGet("Garden");
    locations.Own(garden);
    resort.program.Part<Engine::Http>().Answer("local:/late",
                                               {&locations, [] { return Engine::HttpResponse{.body = "1777636800"}; }});
    resort.program.Loop().Run(10, 0.5);
    EXPECT_EQ(resort.Get<Controller::RealEventsController>().ActiveEvents().size(), 1u);
    EXPECT_TRUE(locations.IsOwned(garden));
}
