#include "Game/UI/Units/UnitOverlays.h"

#include "Game/UI/Units/UnitOverlay.h"
#include "Game/View/Units/UnitsView.h"

namespace Game::UI {

void UnitOverlays::OnStart() {
    unitsView->OnUnitViewAdded.AddListener(this, &UnitOverlays::ShowOverlay);
    unitsView->OnUnitViewWillRemove.AddListener(this, &UnitOverlays::HideOverlay);
    for (View::UnitView* const view : unitsView->UnitViews())
        ShowOverlay(view);
}

void UnitOverlays::ShowOverlay(View::UnitView* view) {
    unitOverlays[view] = &UnitOverlay::Make(unitOverlay, Object(), *view);
}

void UnitOverlays::HideOverlay(View::UnitView* view) {
    const auto* const overlay = unitOverlays.Find(view);
    if (!overlay)
        return;
    if (*overlay)
        (*overlay)->Hide();
    unitOverlays.Remove(view);
}

void UnitOverlays::Describe(Engine::Description<UnitOverlays>& d) {
    d.Bases<Component>();
    d.Authored<&UnitOverlays::unitOverlay>();
    d.Injected(&UnitOverlays::unitsView);
}

} // namespace Game::UI
