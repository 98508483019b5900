#include "Core/UI/HoldableButton.h"

#include "engine/canvas/Selectable.h"
#include "engine/runtime/FrameLoop.h"
#include "packages/helpers/Utils/Const.h"

namespace Core {

using namespace Engine;

void HoldableButton::OnEnable() {
    button = Object().Get<Button>();
    if (!button) {
        SetEnabled(false);
        return;
    }
    button->OnPressed.AddListener(this, &HoldableButton::StartClicks);
    button->OnReleased.AddListener(this, &HoldableButton::StopClicks);
}

void HoldableButton::OnDisable() {
    StopClicks();
    if (!button)
        return;
    button->OnPressed.RemoveListener(this, &HoldableButton::StartClicks);
    button->OnReleased.RemoveListener(this, &HoldableButton::StopClicks);
}

void HoldableButton::StartClicks() {
    Click(clicks.Restart()).Forget();
}

void HoldableButton::StopClicks() {
    clicks.Cancel();
}

Task<> HoldableButton::Click(CancellationToken) {
    if (delay > Korvane::Helpers::Const::Tiny)
        co_await Delay(delay, Clock::Unscaled);
    while (button) {
        if (button->IsInteractable())
            button->OnClick();
        co_await Delay(period, Clock::Unscaled);
    }
}

void HoldableButton::Describe(Description<HoldableButton>& d) {
    d.Bases<Component>();
    d.Authored<&HoldableButton::delay, &HoldableButton::period>();
}

} // namespace Core
