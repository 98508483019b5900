// Writes the value of the slider on the same object: "3/10" for whole numbers, else in per cent.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Slider;
class Text;
} // namespace Engine

namespace Core {

class ProgressBar : public Engine::Component {
public:
    void Init(float minValue, float maxValue);
    void SetValue(float value);

    static void Describe(Engine::Description<ProgressBar>& d);

protected:
    void OnCreate() override;

private:
    void UpdateInfo();

    Engine::Ref<Engine::Text> info;
    int precision = 0; // decimals of the per cent
    Engine::Ref<Engine::Slider> slider;
};

} // namespace Core
