// Shows over a unit's head how it feels, and what it needs most urgently.
#pragma once

#include "engine/canvas/ColorGradient.h"
#include "engine/scene/References.h"

namespace Engine {
class Graphic;
class Icon;
} // namespace Engine
namespace Game::Controller {
class NecessitiesController;
class UnitController;
class UnitNecessity;
class UnitsController;
} // namespace Game::Controller
namespace Game::View {
class UnitView;
}

namespace Game::UI {

class UnitOverlayElement;

class NecessityOverlay final : public Engine::Component {
public:
    // "generalUI" with its "generalIndicator", in the "generalColors" from bad to good; "specificUI" with its
    // "specificIcon", in "whiteIconColor" for needs that have no colour of their own.
    static void Describe(Engine::Description<NecessityOverlay>& d);

protected:
    void OnStart() override;

private:
    void UpdateGeneralVisibility(Controller::UnitController* unit, bool isPersisted);
    void UpdateGeneralUI(float necessity);
    void UpdateSpecificUI();

    Engine::Ref<UnitOverlayElement> generalUI, specificUI;
    Engine::Ref<Engine::Graphic> generalIndicator;
    Engine::ColorGradient generalColors;
    Engine::Ref<Engine::Icon> specificIcon;
    Engine::Color whiteIconColor;
    Controller::NecessitiesController* necessities = nullptr; // injected
    Controller::UnitsController* units = nullptr;             // injected
    Engine::Ref<View::UnitView> unitView;                     // injected
    Engine::Ref<Controller::UnitNecessity> unitNecessity;
};

} // namespace Game::UI
