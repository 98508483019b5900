#include "Game/UI/HUD/HUDModal.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Data/StyleInfo.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Tween.h"

#include <algorithm>

namespace Game::UI {

void HUDModal::OnCreate() {
    auto* const modal = Object().Get<Core::CanvasModal>();
    if (modal && counters)
        modal->OnObscured.AddListener(this, [this](bool isObscured) { counters->blocksTouches = !isObscured; });
}

void HUDModal::OnStart() {
    if (!background.empty())
        modals->OnStackChanged.AddListener(this, &HUDModal::FadeBackground);
}

void HUDModal::FadeBackground() {
    const bool isSeen = std::ranges::all_of(modals->Stack(), [this](const Core::CanvasModal* window) {
        return &window->Object() == &Object() || window->KeepsDrawOrder();
    });
    if (isSeen == std::exchange(isBackgroundSeen, isSeen))
        return;
    const float seconds = isSeen ? styleInfo->durationHide : styleInfo->durationShow;
    for (const auto& group : background)
        if (group) {
            Engine::Tween::KillAll(group.Get());
            Engine::Tween::To(group.Get(), &Engine::CanvasGroup::alpha, isSeen ? 1 : 0, seconds)
                .SetEase(Engine::Ease::InOutQuad);
        }
}

void HUDModal::Describe(Engine::Description<HUDModal>& d) {
    d.Bases<Component>();
    d.Authored<&HUDModal::counters, &HUDModal::background>();
    d.Injected(&HUDModal::modals);
    d.Injected(&HUDModal::styleInfo);
}

} // namespace Game::UI
