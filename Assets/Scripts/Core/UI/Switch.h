// The look of a toggle with a knob that slides over, and a colour that changes with it.
#pragma once

#include "Core/UI/RectGeometry.h"
#include "engine/canvas/ColorGradient.h"

namespace Engine {
class Graphic;
class Toggle;
} // namespace Engine

namespace Core {

class Switch : public Engine::Component {
public:
    void SetSwitchInstant(bool on);
    void SetSwitchAnimated(bool on);

    static void Describe(Engine::Description<Switch>& d);

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void BlendWhilePressed();

    Engine::Ref<Engine::Toggle> toggle; // on the same object
    Engine::Ref<Engine::Rectangle> knob;
    RectGeometry rectOn, rectOff; // where the knob stands
    Engine::Ref<Engine::Graphic> graphic;
    Engine::ColorGradient colorRange; // of the graphic, from off to on
    Engine::Color pressOnBlendColor, pressOffBlendColor;
    float animationDuration = 0.15f;
    Engine::Ease placeEaseOn = Engine::Ease::OutExpo, placeEaseOff = Engine::Ease::OutExpo;
    Engine::Tween tween;
};

} // namespace Core
