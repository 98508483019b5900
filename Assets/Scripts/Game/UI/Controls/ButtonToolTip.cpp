#include "Game/UI/Controls/ButtonToolTip.h"

#include "Core/Trade/TradeButton.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Selectable.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using namespace Engine;

void ButtonToolTip::OnStart() {
    toolTip->alpha = 0;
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
    constexpr double Rest = 0.5; // seconds
    tween = Tween::Sequence(this)
                .Append(Tween::To(group, &CanvasGroup::alpha, 1, fadeDuration).SetEase(Ease::OutBack))
                .AppendInterval(Rest)
                .Append(Tween::To(group, &CanvasGroup::alpha, 0, fadeDuration).SetEase(Ease::InBack));
}

void ButtonToolTip::Describe(Description<ButtonToolTip>& d) {
    d.Bases<Component>();
    d.Authored<&ButtonToolTip::toolTip, &ButtonToolTip::fadeDuration>();
}

} // namespace Game::UI
