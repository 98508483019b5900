#include "Game/UI/HUD/HUDModal.h"

#include "Core/Modals/CanvasModal.h"
#include "engine/canvas/Canvas.h"

namespace Game::UI {

void HUDModal::OnCreate() {
    auto* const modal = Object().Get<Core::CanvasModal>();
    if (modal && counters)
        modal->OnObscured.AddListener(this, [this](bool isObscured) { counters->blocksTouches = !isObscured; });
}

void HUDModal::Describe(Engine::Description<HUDModal>& d) {
    d.Bases<Component>();
    d.Authored<&HUDModal::counters>();
}

} // namespace Game::UI
