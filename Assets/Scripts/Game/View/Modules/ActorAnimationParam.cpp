#include "Game/View/Modules/ActorAnimationParam.h"

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Schedule/ScheduleInfo.h"
#include "Game/View/Interactions/ActionInfo.h"
#include "Game/View/Interactions/IInteractable.h"
#include "Game/View/Modules/ModuleView.h"

namespace Game::View {

void ActorAnimationParam::OnStart() {
    const auto* const view = Object().Get<ModuleView>();
    interactable = Object().Get<IInteractable>();
    param = view ? view->State().TryGetParam(animationParam) : nullptr;
    if (interactable && param)
        interactable->WatchActions(this, &ActorAnimationParam::ListenAction);
}

void ActorAnimationParam::ListenAction(IAction* action) {
    action->isActive.OnChanged.AddListener(this, &ActorAnimationParam::UpdateDuration);
    UpdateDuration();
}

void ActorAnimationParam::UpdateDuration() {
    float longest = 1;
    for (const auto& action : interactable->Actions())
        if (const auto choice = action->Info().TryGetActor(*action))
            longest = std::max(longest, choice->clip->Length());
    param->Set(double(longest * float(scheduleInfo->timeSpeed)));
}

void ActorAnimationParam::Describe(Engine::Description<ActorAnimationParam>& d) {
    d.Bases<Component, IParamIdsContainer>();
    d.Authored<&ActorAnimationParam::animationParam>();
    d.Injected(&ActorAnimationParam::scheduleInfo);
}

} // namespace Game::View
