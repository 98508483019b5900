#include "Location.h"

#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/View/Locations/LocationLoader.h"
#include "engine/runtime/Log.h"

#include <gmock/gmock.h>

using namespace Game;
using testing::ElementsAre;

// One location after the other, however quickly the player changes their mind.
TEST(LocationLoader, ShowsOneLocationAtATime) {
    Location place(R"({"name": "Bed", "ModuleView": {"id": "Bed"}})");
    place.content.Write("Scenes/Harbor.json", R"({"LocationViewScope": {}, "LocationView": {}})");
    place.content.Write("Scenes/Garden.json", R"({"LocationViewScope": {}, "LocationVeiw": {}})");
    auto& loader = *place.Find<View::LocationLoader>();
    auto& locations = place.Find<Controller::ControllerScope>()->Container().Get<Controller::LocationsController>();
    std::vector<std::string> events;
    loader.IsLoading().OnChanged.AddListener(&loader, [&](bool isLoading) {
        std::string shown;
        for (const auto& scene : Engine::Scenes::Current().Open())
            shown += " " + scene->Name();
        events.push_back((isLoading ? "starts with" : "ends with") + shown);
    });
    for (const char* const name : {"Harbor", "Garden", "City"}) {
        Data::LocationId& id = *Data::LocationIds::TryGet(name);
        locations.Own(id);
        locations.TrySetLocation(id);
    }
    const Controller::LocationController* const city = locations.CurrentLocation();
    place.Wait([&] { return events.size() == 6; });
    EXPECT_THAT(events, ElementsAre("starts with Main City", "ends with Main Harbor", "starts with Main Harbor",
                                    "ends with Main", "starts with Main", "ends with Main City"));
    EXPECT_TRUE(city->IsActive());
    EXPECT_EQ(loader.LoadingProgress(), 1);
    for (Controller::LocationController* const each : locations.OwnedLocations())
        EXPECT_EQ(each->IsActive(), each == city);
    // Also when one is asked for after others have begun to wait.
    for (const char* const name : {"Harbor", "Garden"})
        locations.TrySetLocation(*Data::LocationIds::TryGet(name));
    place.Wait([&] { return loader.LoadingProgress() > 0.3f; });
    place.Step();
    locations.TrySetLocation(city->Id());
    place.Wait([&] { return events.size() == 12; });
    EXPECT_EQ(events.back(), "ends with Main City");

    // The broken one is told of and doesn't keep the others away.
    EXPECT_TRUE(std::ranges::any_of(Engine::Log::Entries(), [](const Engine::LogEntry& entry) {
        return entry.text.find("The location Garden can't be shown") != std::string::npos;
    }));
    EXPECT_TRUE(place.View("Bed").IsOwned());
}
