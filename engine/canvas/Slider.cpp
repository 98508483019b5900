#include "engine/canvas/Slider.h"

#include "engine/scene/References.h"

#include <cmath>

namespace Engine {

void Slider::SetValueSilently(float newValue) {
    if (isWhole)
        newValue = std::round(newValue);
    // The lower bound counts first, so a range turned upside down does no harm, and neither does what is no number.
    value = !(newValue > minimum) ? minimum : newValue > maximum ? maximum : newValue;
    Show();
}

void Slider::SetValue(float newValue) {
    const float before = value;
    SetValueSilently(newValue);
    if (value != before)
        OnValueChanged(value);
}

float Slider::GetNormalized() const {
    return maximum == minimum ? 0 : (value - minimum) / (maximum - minimum);
}

void Slider::SetRange(float newMinimum, float newMaximum) {
    minimum = newMinimum, maximum = newMaximum;
    SetValue(value);
    Show();
}

void Slider::OnEnable() {
    SetValueSilently(value);
    Selectable::OnEnable();
}

void Slider::Show() {
    const float part = GetNormalized();
    if (fill)
        fill->anchorMax.x = part;
    if (handle)
        handle->anchorMin.x = handle->anchorMax.x = part;
}

void Slider::Follow(const Touch& event) {
    const float width = Area().Size().x;
    if (IsInteractable() && width > 0)
        SetNormalized((Area().ToScreen().Inverse() * event.position).x / width);
}

void Slider::OnPointerDown(const Touch& event) {
    Selectable::OnPointerDown(event);
    Follow(event);
}

void Slider::OnDrag(const Touch& event) {
    Follow(event);
}

void Slider::Describe(Description<Slider>& d) {
    d.Bases<Selectable>();
    d.Authored<&Slider::minimum, &Slider::maximum, &Slider::value, &Slider::isWhole, &Slider::fill, &Slider::handle>();
}

} // namespace Engine
