// The window about one unit. A ring lies at its feet, and the camera keeps it in the free part of the picture, wherever
// it goes. From here the player steps to its neighbours. When the unit leaves, the window closes.
#pragma once

#include "engine/scene/Template.h"

namespace Core {
class CanvasModal;
class ModalsController;
} // namespace Core
namespace Engine {
class Button;
class Rectangle;
} // namespace Engine
namespace Game::Controller {
class UnitController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class UnitsGroup;
}
namespace Game::View {
class CameraController;
class UnitView;
class UnitsView;
} // namespace Game::View

namespace Game::UI {

class UnitSummaryModal final : public Engine::Component {
public:
    Engine::Rectangle* SwitchUI() const { return switchUI.Get(); }
    Engine::Button* CloseButton() const { return closeButton.Get(); }
    // Whether the camera stays with the unit until the window is gone.
    bool DeferredReleaseCamera = false;

    // Shows the same about another unit in place of this one.
    void SwitchTo(View::UnitView& other);
    // The same with the next one to the right, or to the left. That isn't counted as opening a window.
    void Switch(bool next);
    // From its first frame until it begins to close.
    bool IsOpen() const { return bool(ring); }
    // Leads the camera to the unit, and the buttons to its sides. To be called whenever the panel has changed its
    // height.
    void UpdateCameraCenter();

    // "switchGroup": whose units one steps through, with the buttons in "switchUI"; "unitSelection": the template of
    // the ring; "panel", "closeButton".
    static void Describe(Engine::Description<UnitSummaryModal>& d);

protected:
    void OnStart() override;

private:
    Core::CanvasModal& Replace(View::UnitView& other);
    void SetUnitPersistent(Controller::UnitController* unit, bool isPersistent);
    void SetUnitNotPersistent(Controller::UnitController* unit) { SetUnitPersistent(unit, false); }
    void OnViewWillRemove(View::UnitView* view);
    void BeforeHide();
    void AfterHide();
    void ReleaseCamera();

    Data::UnitsGroup* switchGroup = nullptr;
    Engine::Ref<Engine::Rectangle> switchUI, panel;
    Engine::Template unitSelection;
    Engine::Ref<Engine::Button> closeButton;
    // Injected.
    Controller::UnitsController* units = nullptr;
    Engine::Ref<View::CameraController> camera;
    View::UnitsView* unitsView = nullptr;
    Engine::Ref<View::UnitView> unitView;
    Core::ModalsController* modals = nullptr;
    Core::CanvasModal* modal = nullptr;

    Engine::Ref<Engine::SceneObject> ring;
};

} // namespace Game::UI
