#include "Game/UI/Tutorial/GuestSpecial.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/UI/Tutorial/CutsceneModal.h"
#include "Game/UI/Tutorial/Passing.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/ModuleView.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsDeliveryView.h"
#include "Game/View/Units/UnitsView.h"
#include "engine/runtime/FrameLoop.h"

#include <numbers>

namespace Game::UI::Tutorial {

using namespace Engine;
using View::UnitView;

// None comes as long as earlier lessons wait.
void GuestSpecial::Prepare() {
    unitsDelivery = locationView->Object().GetInChildren<View::UnitsDeliveryView>();
    if (unitsDelivery)
        unitsDelivery->spawnProbableUnits = false;
}

void GuestSpecial::CleanUp() {
    ActivateWindows(true);
    camera->SetFree(false);
    if (unitsDelivery)
        unitsDelivery->spawnProbableUnits = unitsDelivery->useProbability = true;
}

Task<> GuestSpecial::WaitForStartAsync() {
    if (unitsDelivery) {
        unitsDelivery->spawnProbableUnits = true;
        unitsDelivery->useProbability = false;
    }
    bool isOnHerWay = false;
    const Trackable walks;
    while (!isOnHerWay) {
        // Who leaves before she has set off makes room for the next one.
        if (specialUnitView) {
            co_await NextFrame();
            continue;
        }
        UnitView* const unit = co_await unitsView->OnUnitViewAdded.Next();
        if (!unit->Unit().Info().Group()->IsWithin(*specialGroup))
            continue;
        specialUnitView = unit;
        unit->OnGoStart.AddListener(&walks, [&isOnHerWay, unit](const SceneObject* target) {
            isOnHerWay |= unit->HomeModule() && target == &unit->HomeModule()->Object();
        });
    }
}

bool GuestSpecial::IsStillTime() const {
    return bool(specialUnitView);
}

Task<> GuestSpecial::ExecuteAsync() {
    ActivateWindows(false);
    co_await NextFrame();
    {
        const Passing<CutsceneModal> film(modals->Show<CutsceneModal>());
        if (specialUnitView)
            camera->SetTarget(&specialUnitView->Object(), {}, std::numbers::pi_v<float>);
        co_await Delay(followDuration);
        if (specialUnitView) // above Pip's bubble
            camera->SetTarget(&specialUnitView->Object(), Vector2{0.5f, 0.75f}, std::numbers::pi_v<float>);
    }
    co_await Speach(Korvane::Helpers::IntRange(0, 3), 1);
}

void GuestSpecial::Describe(Description<GuestSpecial>& d) {
    d.Bases<Scenario>();
    d.Authored<&GuestSpecial::specialGroup, &GuestSpecial::followDuration>();
    d.Injected(&GuestSpecial::camera, &GuestSpecial::locationView, &GuestSpecial::unitsView);
}

} // namespace Game::UI::Tutorial
