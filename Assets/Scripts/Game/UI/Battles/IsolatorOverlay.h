// Shows over the cool-off corner how many are in there: nobody sees them.
#pragma once

#include "engine/scene/Template.h"

namespace Engine {
class Text;
}
namespace Game::Controller {
class IsolatorController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class ModuleId;
}
namespace Game::View {
class LocationView;
}

namespace Game::UI {

class IsolatorOverlay final : public Engine::Component {
public:
    // "isolatorModule"; "overlayPrefab": its first text shows the number.
    static void Describe(Engine::Description<IsolatorOverlay>& d);

protected:
    void OnStart() override;

private:
    void UpdateCount();

    Data::ModuleId* isolatorModule = nullptr;
    Engine::Template overlayPrefab;
    // Injected.
    View::LocationView* locationView = nullptr;
    Controller::IsolatorController* isolator = nullptr;
    Controller::UnitsController* units = nullptr;

    Engine::SceneObject* isolatorUI = nullptr;
    Engine::Text* countLabel = nullptr;
};

} // namespace Game::UI
