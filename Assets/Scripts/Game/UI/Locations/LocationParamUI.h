// Writes a parameter of the present location on the text beside it, with its capacity when it has one.
#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Text;
}
namespace Game::Controller {
class IParam;
class LocationController;
} // namespace Game::Controller
namespace Game::Data {
class ParamId;
class StyleInfo;
} // namespace Game::Data

namespace Game::UI {

class LocationParamUI final : public Engine::Component {
public:
    // "overrideLabelFormat" stands for the usual icon with the value: {0} is the value, {1} the colour that says
    // whether it is good.
    static void Describe(Engine::Description<LocationParamUI>& d);

protected:
    void OnStart() override;

private:
    void UpdateValue();

    Data::ParamId* paramId = nullptr;
    std::string overrideLabelFormat;
    // Injected.
    Controller::LocationController* location = nullptr;
    const Data::StyleInfo* styleInfo = nullptr;

    Engine::Text* label = nullptr;
    Controller::IParam *param = nullptr, *capacity = nullptr;
};

} // namespace Game::UI
