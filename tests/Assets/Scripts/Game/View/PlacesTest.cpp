// The places that the game itself brings along.
#include "Location.h"

#include "Game/Controller/ControllerScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/View/Locations/LocationLoader.h"
#include "engine/navigation/Navigation.h"

#include <gmock/gmock.h>

using namespace Game;
using View::ModuleView;

static void Show(Location& place, Data::LocationId& id) {
    auto& locations = place.Find<Controller::ControllerScope>()->Container().Get<Controller::LocationsController>();
    locations.Own(id);
    locations.TrySetLocation(id);
    place.Wait([&] {
        const auto* const view = place.Find<View::LocationView>();
        return view && &view->Location().Id() == &id && view->Location().IsActive();
    });
}

TEST(Places, OpenWithAFewRoomsAndGrowUntilAllAreReached) {
    Location place;
    for (Data::LocationId* const id : Data::LocationIds::All()) {
        SCOPED_TRACE(id->Name());
        Show(place, *id);
        for (const char* const kind : {"Registration", "Room", "Bed", "Kitchen"})
            EXPECT_TRUE(place.View(kind).IsOwned()) << kind;
        for (const char* const kind : {"Sector", "Bathroom"})
            EXPECT_FALSE(place.View(kind).IsOwned()) << kind;

        for (const ModuleView* const view : place->ModuleViews())
            while (view->Module().Level() < int(view->Module().Info().grades.size())) {
                view->Module().Upgrade();
                if (view->Module().IsUpgrading())
                    view->Module().FinishUpgrade();
            }
        place.Step();
        const Engine::NavMesh& mesh = Engine::Navigation::Current().Mesh();
        const Engine::Vector3 entrance = place.View("Registration").Object().Position();
        for (const ModuleView* const view : place->ModuleViews())
            EXPECT_TRUE(mesh.Path(entrance, view->GetFreeFloorPoint()).complete) << view->Object().Path();
    }
}
