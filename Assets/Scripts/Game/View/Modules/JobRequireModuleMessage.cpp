#include "Game/View/Modules/JobRequireModuleMessage.h"

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/Data/Schedule/JobInfo.h"
#include "Game/View/Modules/ModuleView.h"

namespace Game::View {

void JobRequireModuleMessage::OnStart() {
    moduleView = Object().Get<ModuleView>();
    if (!moduleView || moduleView->IsOwned())
        return;
    schedule->OnJobStarted.AddListener(this, &JobRequireModuleMessage::Check);
    moduleView->State().IsOwned().OnChanged.AddListener(this, &JobRequireModuleMessage::CancelCheck);
}

void JobRequireModuleMessage::Check(Controller::JobController* started) {
    if (started->Info().job == job && IsDue() && IsMissing(*moduleView))
        Send(moduleView->State().Info().modulePreview->icon);
}

void JobRequireModuleMessage::CancelCheck(bool owned) {
    if (owned)
        schedule->OnJobStarted.RemoveListeners(this);
}

void JobRequireModuleMessage::Describe(Engine::Description<JobRequireModuleMessage>& d) {
    d.Bases<Reminder>();
    d.Authored<&JobRequireModuleMessage::job>();
    d.Injected(&JobRequireModuleMessage::schedule);
}

} // namespace Game::View
