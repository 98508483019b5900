// Moves the slider on the same object to a new value, and lets its bar light up meanwhile.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Engine {
class Graphic;
class Slider;
} // namespace Engine

namespace Game::UI {

class SliderUI : public Engine::Component {
public:
    void Refresh(float minValue, float maxValue, float targetValue, bool isAnimated);

    static void Describe(Engine::Description<SliderUI>& d);

protected:
    void OnCreate() override;

private:
    Engine::Slider* slider = nullptr;
    Engine::Ref<Engine::Graphic> fillGraphic;
    Engine::Color passiveColor, activeColor;
    float duration = 1;                          // seconds
    Engine::Ref<Engine::SceneObject> fillEffect; // to be seen while the bar moves to a new value
};

} // namespace Game::UI
