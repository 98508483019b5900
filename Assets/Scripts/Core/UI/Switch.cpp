/*
 * Keeps a knob and a graphic in step with the toggle on the same object. Enabling puts both in
 * place at once, and after that each change of the value plays an animation. The knob and the
 * graphic are each optional, and without a toggle no events are listened to.
 */
#include "Core/UI/Switch.h"

#include "engine/canvas/Toggle.h"

namespace Core {

using namespace Engine;

void Switch::OnCreate() {
    toggle = Object().Get<Toggle>();
    if (toggle)
        toggle->OnPressed.AddListener(this, &Switch::BlendWhilePressed);
}

void Switch::OnEnable() {
    if (!toggle)
        return;
    toggle->OnValueChanged.AddListener(this, &Switch::SetSwitchAnimated);
    // Changes made while this was disabled were not heard, so the look is caught up here without
    // an animation.
    SetSwitchInstant(toggle->IsOn());
}

void Switch::OnDisable() {
    if (toggle)
        toggle->OnValueChanged.RemoveListener(this, &Switch::SetSwitchAnimated);
}

void Switch::SetSwitchInstant(bool on) {
    if (knob)
        (on ? rectOn : rectOff).Apply(*knob);
    if (graphic)
        graphic->SetColor(colorRange.Evaluate(on ? 1 : 0));
}

void Switch::SetSwitchAnimated(bool on) {
    // A quick second change would otherwise leave two animations pulling at the same knob.
    tween.Kill();
    tween = Tween::Sequence(this);
    if (knob)
        tween.Join(
            DOGeometry(*knob, on ? rectOn : rectOff, animationDuration).SetEase(on ? placeEaseOn : placeEaseOff));
    // Going off runs the gradient backwards: at t = 0.25 it is read at 0.75.
    if (graphic)
        tween.Join(Tween::Run(graphic.Get(), animationDuration,
                              [this, on](float t) { graphic->SetColor(colorRange.Evaluate(on ? t : 1 - t)); }));
}

void Switch::BlendWhilePressed() {
    if (graphic)
        Tween::To(graphic.Get(), &Graphic::GetColor, &Graphic::SetColor,
                  toggle->IsOn() ? pressOnBlendColor : pressOffBlendColor, animationDuration);
}

void Switch::Describe(Description<Switch>& d) {
    d.Bases<Component>();
    // The knob is authored under the name "switch", unlike the other fields.
    d.Authored("switch", &Switch::knob);
    d.Authored<&Switch::rectOn, &Switch::rectOff, &Switch::graphic, &Switch::colorRange, &Switch::pressOnBlendColor,
               &Switch::pressOffBlendColor, &Switch::animationDuration, &Switch::placeEaseOn, &Switch::placeEaseOff>();
}

} // namespace Core
