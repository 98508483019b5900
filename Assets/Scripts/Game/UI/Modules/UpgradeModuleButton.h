// A button that opens the upgrade window for a module of one kind.
#pragma once

#include "engine/scene/Component.h"

namespace Core {
class ModalsController;
}
namespace Game::Data {
class ModuleId;
}
namespace Game::View {
class CameraController;
class LocationView;
} // namespace Game::View

namespace Game::UI {

class UpgradeModuleButton : public Engine::Component {
public:
    static void Describe(Engine::Description<UpgradeModuleButton>& d);

protected:
    void OnStart() override;

private:
    // The first one that the player has; nothing without one.
    void ShowUpgrade();

    Data::ModuleId* module = nullptr;
    Core::ModalsController* modals = nullptr;
    View::LocationView* locationView = nullptr;
    View::CameraController* camera = nullptr;
};

} // namespace Game::UI
