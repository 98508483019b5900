#include "Game/UI/Controls/ButtonToolTip.h"

#include "Core/Trade/TradeButton.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Selectable.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

using namespace Engine;

void ButtonToolTip::OnStart() {
    toolTip->alpha = 0;
    place = toolTip->Area().anchoredPosition;
    if (auto* const selectable = Object().GetInParents<Selectable>())
        selectable->OnClickNonInteractable.AddListener(this, &ButtonToolTip::OnClick);
}

void ButtonToolTip::OnClick() {
    if (tween.IsRunning())
        return;
    CanvasGroup* const group = toolTip.Get();
    if (const auto* const button = Object().GetInParents<Core::TradeButton>()) {
        const std::string reason = button->WhyNot();
        if (reason.empty())
            return;
        group->Object().GetInChildren<Korvane::Localization::LocalizeText>(true)->SetID(reason);
    }
    Place(group->Area());
    constexpr double Rest = 0.5; // seconds
    tween = Tween::Sequence(this)
                .Append(Tween::To(group, &CanvasGroup::alpha, 1, fadeDuration).SetEase(Ease::OutBack))
                .AppendInterval(Rest)
                .Append(Tween::To(group, &CanvasGroup::alpha, 0, fadeDuration).SetEase(Ease::InBack));
}

void ButtonToolTip::Place(Rectangle& tip) const {
    constexpr float Margin = 8; // units that stay free at the edges of the screen
    Interface& interface = Interface::Current();
    tip.anchoredPosition = place;
    interface.LayOut(); // the text decides how high it is
    const Rect bounds = tip.ScreenBounds();
    const float pixels = interface.PixelsPerUnit(), margin = Margin * pixels;
    const auto inside = [&](float start, float length, float screen) {
        return std::max(margin, std::min(start, screen - margin - length));
    };
    const Vector2 corner{inside(bounds.x, bounds.width, interface.Size().x * pixels),
                         inside(bounds.y, bounds.height, interface.Size().y * pixels)};
    tip.SetScreenPosition(tip.ScreenPosition() + corner - Vector2{bounds.x, bounds.y});
}

void ButtonToolTip::Describe(Description<ButtonToolTip>& d) {
    d.Bases<Component>();
    d.Authored<&ButtonToolTip::toolTip, &ButtonToolTip::fadeDuration>();
}

} // namespace Game::UI
