// While rested heroes go home, shows over a unit's head how far it has recovered.
#pragma once

#include "engine/scene/Template.h"

namespace Game::Controller {
class JobController;
class ScheduleController;
} // namespace Game::Controller
namespace Game::Data {
class RecoveryInfo;
}
namespace Game::View {
class UnitView;
}

namespace Game::UI {

class UnitOverlayElement;

class RecoveryOverlay final : public Engine::Component {
public:
    // "necessityUI": the template of its bar.
    static void Describe(Engine::Description<RecoveryOverlay>& d);

protected:
    void OnStart() override;

private:
    void StartJob(Controller::JobController* job);
    void FinishJob(Controller::JobController* job);
    bool IsExit(const Controller::JobController& job) const;

    Engine::Template necessityUI;
    const Data::RecoveryInfo* recoveryInfo = nullptr;   // injected
    Controller::ScheduleController* schedule = nullptr; // injected
    Engine::Ref<View::UnitView> unitView;               // injected
    Engine::Ref<UnitOverlayElement> unrecoveredOverlay;
};

} // namespace Game::UI
