// The window in which the player has a module built. While the builders are at work it shows how far they are, and
// lets the player pay for the rest of the time. It closes when the module is there.
#pragma once

#include "Game/UI/Modules/ResourceLimitWarning.h"
#include "engine/scene/Template.h"

namespace Core {
class CanvasModal;
class TradeButton;
} // namespace Core
namespace Engine {
class Button;
class Slider;
class Text;
} // namespace Engine
namespace Game::Controller {
class LocationController;
}
namespace Game::View {
class CameraController;
class ConstructableModule;
class ModuleView;
} // namespace Game::View
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ModuleUI;
class ParamUI;

class ModuleConstructionModal : public Engine::Component {
public:
    Engine::Button* CloseButton() const { return closeButton.Get(); }
    Core::TradeButton* BuildButton() const { return buildButton.Get(); }
    Core::TradeButton* FinishButton() const { return finishButton.Get(); }

    static void Describe(Engine::Description<ModuleConstructionModal>& d);

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    ParamUI& AddLine(Engine::SceneObject& place);
    void UpdateButtonInteractableUI();
    void UpdateBuildDuration(float durationRemain);
    void SetProgressMode(bool isUnderConstruction);
    void Build();

    Engine::Ref<ModuleUI> moduleUI;
    std::vector<Data::ParamId*> ignoreParams; // left out of what it takes
    Engine::Template paramPrefab;             // has a ParamUI
    Engine::Ref<Engine::SceneObject> positivePlace, negativePlace;
    Engine::Ref<Engine::SceneObject> negativeUI, progressUI, limitsUI;
    Engine::Ref<Engine::Slider> progressBar;
    Engine::Ref<Korvane::Localization::LocalizeText> progressLabel;
    Engine::Ref<Engine::Text> progressBuildersLabel;
    std::vector<ResourceLimitWarning> limitWarnings;
    Engine::Ref<Engine::Button> closeButton;
    Engine::Ref<Core::TradeButton> buildButton, finishButton;

    // Injected.
    Engine::Scope* container = nullptr;
    Core::CanvasModal* modal = nullptr;
    Controller::LocationController* location = nullptr;
    View::ModuleView* moduleView = nullptr;
    View::CameraController* cameraController = nullptr;

    View::ConstructableModule* constructableModule = nullptr; // may be missing
};

} // namespace Game::UI
