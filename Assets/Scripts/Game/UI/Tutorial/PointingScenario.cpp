#include "Game/UI/Tutorial/PointingScenario.h"

#include "Game/UI/Controls/ButtonFX.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Units/UnitView.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Selectable.h"

#include <numbers>

namespace Game::UI::Tutorial {

using namespace Engine;

void PointingScenario::CleanUp() {
    camera->SetFree(false);
}

bool PointingScenario::IsOnHUD(const std::string& path) const {
    const SceneObject* const button = FindOnHUD(path);
    const Selectable* const control = button ? button->Get<Selectable>() : nullptr;
    if (!control || !control->IsInteractable())
        return false;
    for (const SceneObject* part = button; part != &HUD()->Object(); part = part->Parent())
        if (!part->IsSwitchedOn())
            return false;
    return true;
}

Passing<Finger> PointingScenario::PointAt(SceneObject& element, float turn, const Template& prefab) {
    Finger* const finger = prefab.Make(element).Get<Finger>();
    finger->Rotate(turn).PinTop(true);
    return Passing<Finger>(finger);
}

Task<> PointingScenario::TapAsync(View::ModuleView& room) const {
    SceneObject& pointer = worldFingerPrefab.Make(room.Object());
    pointer.SetPosition(room.Object().World().Point(room.LocalBounds().center) + worldFingerOffset);
    const Passing<Finger> finger(pointer.Get<Finger>());
    const Passing<AreaModal> area(modals->Show<AreaModal>());
    area->SetArea({1, 0.381966f});
    co_await area->OnTap.Next();
}

Task<Ref<View::UnitView>> PointingScenario::TapAsync(std::function<View::UnitView*()> find) const {
    const Passing<AreaModal> area(modals->Show<AreaModal>());
    area->SetArea({0.25f, 0.25f});
    while (const Ref<View::UnitView> unit = find()) {
        camera->SetTarget(&unit->Object(), {}, std::numbers::pi_v<float>);
        const Passing<Finger> finger(worldFingerPrefab.Make(unit->Object()).Get<Finger>());
        co_await Until([&] { return !unit || area->TapCount() > 0; });
        if (unit)
            co_return unit;
    }
    throw Missed();
}

Passing<Finger> PointingScenario::PointAtButton(SceneObject& button) const {
    Passing<Finger> finger = PointAt(button, -62);
    finger->Anhor({0.95f, 0.4f});
    return finger;
}

Passing<AreaModal> PointingScenario::ShowAreaBelowHUD() const {
    Passing<AreaModal> area(modals->Show<AreaModal>());
    area->SetArea({});
    if (const Core::CanvasModal* const hud = HUD())
        area->Object().GetOrAdd<Canvas>().sortingOrder = hud->DrawOrder() - 1;
    return area;
}

void PointingScenario::CloseWindows() const {
    for (Core::CanvasModal* const window : std::vector(modals->Stack()))
        if (window != HUD() && !window->KeepsDrawOrder())
            window->Hide();
}

Task<> PointingScenario::CloseAsync(Ref<Core::CanvasModal> window, Ref<Button> cross) const {
    if (!window || !cross)
        co_return;
    const Passing<Finger> finger = PointAt(cross->Object(), 60);
    co_await Until([&] { return !window; });
}

static void SetLocked(Core::CanvasModal* window, Button* cross, bool isLocked) {
    if (window)
        window->SetHideable(!isLocked);
    if (ButtonFX* const effects = cross ? cross->Object().Get<ButtonFX>() : nullptr)
        effects->SetEnabled(!isLocked);
}

PointingScenario::Locked::Locked(PointingScenario& scenario, Core::CanvasModal& window, Button* cross)
    : window(&window), cross(cross) {
    scenario.Borrow(window);
    SetLocked(&window, cross, true);
}

PointingScenario::Locked::~Locked() {
    SetLocked(window.Get(), cross.Get(), false);
}

void PointingScenario::Describe(Description<PointingScenario>& d) {
    d.Bases<Scenario>();
    d.Authored<&PointingScenario::hudHidePaths, &PointingScenario::hudDisablePaths,
               &PointingScenario::worldFingerPrefab, &PointingScenario::canvasFingerPrefab,
               &PointingScenario::hudFingerPrefab, &PointingScenario::worldFingerOffset>();
    d.Injected(&PointingScenario::camera, &PointingScenario::locationView);
}

} // namespace Game::UI::Tutorial
