// How one group of units is: who they are, how many, and what they need on average.
#pragma once

#include "engine/canvas/ColorGradient.h"
#include "engine/scene/Template.h"

namespace Engine {
class Graphic;
class Icon;
class Rectangle;
} // namespace Engine
namespace Game::Controller {
class UnitGroupsController;
class UnitsNecessity;
} // namespace Game::Controller
namespace Game::Data {
class ParamsInfo;
class UnitsGroup;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ParamUI;

class UnitsNecessitiesPanel final : public Engine::Component {
public:
    // To be called before it starts.
    void Init(const Data::UnitsGroup& group, Controller::UnitsNecessity& itsNecessity);

    // "necessityUI": the template of a bar, in "necessitiesPlace"; "totalIndicator", in the "totalColors" from bad to
    // good; "completeLabel": how many have left. All labels and pictures may be left out.
    static void Describe(Engine::Description<UnitsNecessitiesPanel>& d);

protected:
    void OnStart() override;

private:
    void ShowGroup();
    void UpdateTotal();
    void UpdateExits(double count);

    Engine::Ref<Korvane::Localization::LocalizeText> titleLabel, capacityLabel;
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Rectangle> avatar;
    Engine::Ref<Engine::Graphic> totalIndicator;
    Engine::ColorGradient totalColors;
    Engine::Ref<Engine::SceneObject> necessitiesPlace;
    Engine::Template necessityUI;
    Engine::Ref<ParamUI> completeLabel;
    const Data::ParamsInfo* paramsInfo = nullptr;       // injected
    Controller::UnitGroupsController* groups = nullptr; // injected

    const Data::UnitsGroup* unitsGroup = nullptr;
    Controller::UnitsNecessity* necessity = nullptr;
};

} // namespace Game::UI
