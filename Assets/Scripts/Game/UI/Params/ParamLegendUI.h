// A parameter in a legend: its icon and its name.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

#include <vector>

namespace Engine {
class Icon;
class Text;
} // namespace Engine
namespace Game::Data {
class ParamId;
class ParamsInfo;
} // namespace Game::Data

namespace Game::UI {

class ParamLegendUI : public Engine::Component {
public:
    // Changes nothing for a parameter without a description.
    void Show(const Data::ParamId& id);

    static void Describe(Engine::Description<ParamLegendUI>& d);

private:
    // The icon's colour in place of the parameter's own.
    struct ParamColor {
        Data::ParamId* paramId = nullptr;
        Engine::Color color;
        static void Describe(Engine::Description<ParamColor>& d);
    };

    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Text> label;
    std::vector<ParamColor> colors;
    const Data::ParamsInfo* paramsInfo = nullptr;
};

} // namespace Game::UI
