/*
 * Puts a range and a target value on the slider, either at once or by a tween sequence of
 * `duration` seconds. The sequence is tied to the fill graphic, so each Refresh can stop the one
 * before it. OnCreate must have run first, as it finds the slider.
 */
#include "Game/UI/Controls/SliderUI.h"

#include "engine/canvas/Slider.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

#include <stdexcept>

namespace Game::UI {

using namespace Engine;

void SliderUI::OnCreate() {
    slider = Object().Get<Slider>();
    if (!slider)
        throw std::logic_error("A SliderUI needs a Slider on the same object.");
    fillGraphic->SetColor(passiveColor);
}

void SliderUI::Refresh(float minValue, float maxValue, float targetValue, bool isAnimated) {
    Tween::KillAll(fillGraphic.Get());
    slider->SetRange(minValue, maxValue);
    Korvane::Helpers::Show(fillEffect, false); // it begins anew
    if (!isAnimated) {
        slider->SetValue(targetValue);
        fillGraphic->SetColor(passiveColor);
        return;
    }
    Korvane::Helpers::Show(fillEffect, true);
    const auto glow = [this](const Color& color) {
        return Tween::To(fillGraphic.Get(), &Graphic::GetColor, &Graphic::SetColor, color, duration * 0.25);
    };
    // With a duration of 1 the bar lights up from 0 to 0.25 s and fades back from 0.75 to 1 s, so
    // colour and value arrive together.
    Tween::Sequence(fillGraphic.Get())
        .Append(Tween::To(slider, &Slider::GetValue, &Slider::SetValue, targetValue, duration))
        .Insert(0, glow(activeColor))
        .Insert(duration * 0.75, glow(passiveColor));
}

void SliderUI::Describe(Description<SliderUI>& d) {
    d.Bases<Component>();
    d.Authored<&SliderUI::fillGraphic, &SliderUI::passiveColor, &SliderUI::activeColor, &SliderUI::duration,
               &SliderUI::fillEffect>();
}

} // namespace Game::UI
