#include "Game/View/Modules/JobRequireModuleMessage.h"

#include "Core/Messenger/IMessageSender.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Data/Messages/GameMessage.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/Data/Schedule/JobInfo.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/runtime/FrameLoop.h"

namespace Game::View {

void JobRequireModuleMessage::OnStart() {
    moduleView = Object().Get<ModuleView>();
    if (!moduleView || moduleView->IsOwned())
        return;
    schedule->OnJobStarted.AddListener(this, &JobRequireModuleMessage::Check);
    moduleView->Module().IsOwned().OnChanged.AddListener(this, &JobRequireModuleMessage::CancelCheck);
}

void JobRequireModuleMessage::Check(Controller::JobController* started) {
    const double now = Engine::FrameLoop::Current().Now(Engine::Clock::Unscaled);
    if (started->Info().job != job || now < lastMessageTime + double(mergeMessagesDuration))
        return;
    Controller::ModuleController& module = moduleView->Module();
    if (module.IsOwned() || !module.Parent() || !module.Parent()->IsOwned())
        return;
    lastMessageTime = now;
    message->icon = module.Info().modulePreview->icon;
    gameMessenger->Send(*message);
}

void JobRequireModuleMessage::CancelCheck(bool owned) {
    if (owned)
        schedule->OnJobStarted.RemoveListeners(this);
}

void JobRequireModuleMessage::Describe(Engine::Description<JobRequireModuleMessage>& d) {
    d.Bases<Component>();
    d.Authored<&JobRequireModuleMessage::job, &JobRequireModuleMessage::message,
               &JobRequireModuleMessage::mergeMessagesDuration>();
    d.Injected(&JobRequireModuleMessage::schedule);
    d.Injected(&JobRequireModuleMessage::gameMessenger);
}

} // namespace Game::View
