// How far a unit has recovered, and in which modules it does.
#pragma once

#include "engine/scene/Template.h"

namespace Engine {
class Slider;
}
namespace Game::Controller {
class LocationController;
}
namespace Game::Data {
class RecoveryInfo;
}
namespace Game::View {
class UnitView;
}

namespace Game::UI {

class UnitRecoveryUI final : public Engine::Component {
public:
    // "progressBar" may be left out; "recoveryModuleIndicator": the template for each kind of module;
    // "recoveryModulesPlace": where they stand. Its object isn't to be seen for a unit that never recovers.
    static void Describe(Engine::Description<UnitRecoveryUI>& d);

protected:
    void OnStart() override;

private:
    void SetProgress(double progress);

    Engine::Ref<Engine::Slider> progressBar;
    Engine::Ref<Engine::SceneObject> recoveryModulesPlace;
    Engine::Template recoveryModuleIndicator;
    const Data::RecoveryInfo* recoveryInfo = nullptr;   // injected
    Controller::LocationController* location = nullptr; // injected
    Engine::Ref<View::UnitView> unitView;               // injected
};

} // namespace Game::UI
