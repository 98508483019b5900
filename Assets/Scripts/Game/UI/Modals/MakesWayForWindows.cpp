#include "Game/UI/Modals/MakesWayForWindows.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Data/StyleInfo.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Tween.h"

#include <algorithm>
#include <ranges>

namespace Game::UI {

using namespace Engine;

void MakesWayForWindows::OnStart() {
    modals->OnStackChanged.AddListener(this, &MakesWayForWindows::Fade);
    Fade();
}

void MakesWayForWindows::Fade() {
    const auto windows = modals->Stack() | std::views::drop(1); // the HUD is the lowest
    const bool isFree = std::ranges::all_of(windows, &Core::CanvasModal::KeepsDrawOrder);
    if (isFree == std::exchange(isSeen, isFree))
        return;
    auto& group = *Object().Get<CanvasGroup>();
    group.blocksTouches = isSeen;
    Tween::KillAll(&group);
    Tween::To(&group, &CanvasGroup::alpha, isSeen ? 1 : 0, isSeen ? styleInfo->durationHide : styleInfo->durationShow)
        .SetEase(Ease::InOutQuad);
}

void MakesWayForWindows::Describe(Description<MakesWayForWindows>& d) {
    d.Bases<Component>();
    d.Injected(&MakesWayForWindows::modals, &MakesWayForWindows::styleInfo);
}

} // namespace Game::UI
