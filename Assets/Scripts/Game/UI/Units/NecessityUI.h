// What somebody needs, or any other parameter, as a bar: its icon, how much is there, and marks where it gets pressing
// and where the unit breaks down.
#pragma once

#include "engine/canvas/ColorGradient.h"
#include "engine/scene/References.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Engine {
class Graphic;
class Icon;
class Rectangle;
class Slider;
} // namespace Engine
namespace Game::Data {
class LocationId;
class NecessitiesInfo;
class ParamInfo;
} // namespace Game::Data

namespace Game::UI {

class NecessityUI final : public Engine::Component {
public:
    // Follows the value from now on, within the range of needs.
    void Init(const Data::ParamInfo& paramInfo, Korvane::Helpers::IReadOnlyReactive<double>& reactiveValue);
    void SetScaleRange(float min, float max);
    void SetParamValue(double newValue);

    // All but "bar" may be left out: "icon"; "fill", in the "colors" from an empty to a full bar; "serifCritical" and
    // "serifFatal", at the height of their values. The first two keys of the colours move to the marks.
    static void Describe(Engine::Description<NecessityUI>& d);

protected:
    void OnCreate() override;

private:
    void SetFillColor();

    Engine::Ref<Engine::Slider> bar;
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Graphic> fill;
    Engine::Ref<Engine::Rectangle> serifCritical, serifFatal;
    Engine::ColorGradient colors;
    const Data::NecessitiesInfo* necessitiesInfo = nullptr; // injected
    const Data::LocationId* locationId = nullptr;           // injected

    double value = 0; // also where the bar can't show it
};

} // namespace Game::UI
