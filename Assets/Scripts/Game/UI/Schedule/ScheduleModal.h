// The window with the jobs of the day. It begins with the one that is going on.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

#include <map>

namespace Game::Controller {
class JobController;
class ScheduleController;
} // namespace Game::Controller
namespace Game::Data {
class JobInfo;
}

namespace Game::UI {

class JobUI;

class ScheduleModal : public Engine::Component {
public:
    void SetJobActive(Controller::JobController* job);
    // Its row waits at the end of the list for tomorrow.
    void SetJobInactive(Controller::JobController* job);

    static void Describe(Engine::Description<ScheduleModal>& d);

protected:
    void OnStart() override;

private:
    void BeginWithActiveJobs();

    Engine::Template jobPrefab;
    Engine::Ref<Engine::SceneObject> jobsPlace;
    Engine::Scope* container = nullptr;                 // injected
    Controller::ScheduleController* schedule = nullptr; // injected
    std::map<const Data::JobInfo*, JobUI*> jobUIs;
};

} // namespace Game::UI
