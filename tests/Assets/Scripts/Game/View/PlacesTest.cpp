// The places that the game itself brings along.
#include "Location.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "engine/navigation/Navigation.h"

#include <gmock/gmock.h>

using namespace Game::View;

TEST(Places, TheFirstLocationOpensAndGrowsToItsEnd) {
    Location location;
    std::vector<std::string> unbuilt;
    for (const ModuleView* const view : location->ModuleViews())
        if (!view->IsOwned())
            unbuilt.push_back(view->Object().name);
    EXPECT_THAT(unbuilt, testing::IsSupersetOf({"Room_1", "Bathroom", "Sector", "Bed_1"}));
    EXPECT_TRUE(location.View("Registration").IsOwned());

    for (ModuleView* const view : location->ModuleViews())
        while (view->Module().Level() < int(view->Module().Info().grades.size()))
            view->Module().Upgrade();
    location.Step();
    const auto& mesh = Engine::Navigation::Current().Mesh();
    const Engine::Vector3 entrance = location.View("Registration").Object().Position();
    for (const ModuleView* const view : location->ModuleViews())
        EXPECT_TRUE(mesh.Path(entrance, view->GetFreeFloorPoint()).complete) << view->Object().Path();
}
