// Reminds the player of a module that isn't built yet, when a job of the day begins that would need it.
#pragma once

#include "Game/View/Modules/Reminder.h"

namespace Game::Controller {
class JobController;
class ScheduleController;
} // namespace Game::Controller
namespace Game::Data {
class JobId;
}

namespace Game::View {

class ModuleView;

class JobRequireModuleMessage final : public Reminder {
public:
    // "job"
    static void Describe(Engine::Description<JobRequireModuleMessage>& d);

protected:
    void OnStart() override;

private:
    void Check(Controller::JobController* started);
    void CancelCheck(bool owned);

    Data::JobId* job = nullptr;
    Controller::ScheduleController* schedule = nullptr; // injected

    ModuleView* moduleView = nullptr; // on the same object
};

} // namespace Game::View
