/*
 * Ties a toggle to a content panel and two styles. The toggle's change event drives UpdateUI,
 * which shows or hides the panel and applies the matching style. The listener is added on creation
 * and the event raised at the start, so the first look comes about by the same path as later ones.
 */
#include "Game/UI/Controls/Tab.h"

#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

#include <stdexcept>

namespace Game::UI {

using namespace Engine;

void Tab::OnCreate() {
    toggle = Object().Get<Engine::Toggle>();
    if (!toggle)
        throw std::logic_error("A Tab needs a Toggle on the same object.");
    toggle->OnValueChanged.AddListener(this, &Tab::UpdateUI);
}

// Whoever else follows the toggle hears how it begins, too.
void Tab::OnStart() {
    toggle->OnValueChanged(toggle->IsOn());
}

void Tab::UpdateUI(bool isOn) {
    Korvane::Helpers::Show(contentPanel, isOn);
    (isOn ? selected : normal).Apply(*this);
}

void Tab::TabStyle::Apply(Tab& tab) const {
    constexpr double TransitionDuration = 0.25;
    // The blends below are owned by the tab, so switching back within 0.25 s ends the old ones
    // before new ones start on the same colours.
    Tween::KillAll(&tab);
    const auto blend = [&](Graphic* part, const Color& color) {
        if (part)
            Tween::To(part, &Graphic::GetColor, &Graphic::SetColor, color, TransitionDuration)
                .SetEase(Ease::OutBack)
                .SetOwner(&tab);
    };
    blend(tab.text.Get(), textColor);
    blend(tab.graphic.Get(), graphicColor);
    // The padding jumps to its new value at once, while the colours blend.
    if (tab.layout)
        tab.layout->Area().padding.top = tab.layout->Area().padding.bottom = padding;
}

void Tab::TabStyle::Describe(Description<TabStyle>& d) {
    d.Authored<&TabStyle::textColor, &TabStyle::graphicColor, &TabStyle::padding>();
}

void Tab::Describe(Description<Tab>& d) {
    d.Bases<Component>();
    d.Authored<&Tab::contentPanel, &Tab::text, &Tab::graphic, &Tab::layout, &Tab::normal, &Tab::selected>();
}

} // namespace Game::UI
