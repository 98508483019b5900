#include "Game/View/Modules/ConstructableModule.h"

#include "Game/Controller/Modules/ConstructionsController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/View/Looks/SpotClearing.h"
#include "Game/View/VisualScripting/VisualScriptingEvents.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Log.h"

namespace Game::View {

constexpr float LowestDurationRate = 0.1f;

void ConstructableModule::OnStart() {
    oldAllowStartAction = AllowStartAction();
    OnAllowStartActionChanged.AddListener(this, &ConstructableModule::ShowSite, oldAllowStartAction);
    Remaining().OnChanged.AddListener(this, &ConstructableModule::OnRemaining);
    InteractableModule::OnStart();
}

Korvane::Helpers::ReactiveValue<float>& ConstructableModule::Remaining() const {
    return Object().Get<ModuleView>()->Module().UpgradeDurationRemain();
}

bool ConstructableModule::AllowStartAction() const {
    return Remaining() > 0;
}

void ConstructableModule::OnRemaining() {
    const bool isPending = AllowStartAction();
    if (std::exchange(oldAllowStartAction, isPending) != isPending)
        OnAllowStartActionChanged(isPending);
}

void ConstructableModule::ShowSite(bool isPending) {
    if (isPending) {
        VisualScripting::EventConstructionVacant::Trigger(this);
    } else {
        for (const auto& construction : Actions())
            construction->isActive.Set(false);
        VisualScripting::EventConstructionFinish::Trigger(this);
    }
    if (isPending && !constructionView && constructionTemplate)
        constructionView = &constructionTemplate.Make(Object());
    else if (!isPending && constructionView)
        SpotClearing::Clear(*std::exchange(constructionView, nullptr));
}

// Below two units it is 1; the second one counts for both.
float ConstructableModule::DurationRate() const {
    const int count = ConstructorsCount();
    return count < 2 ? 1 : std::max(1 - modulesInfo->additionalConstructorRate * float(count), LowestDurationRate);
}

std::vector<Data::ParamId*> ConstructableModule::ParamIds() const {
    return {Data::ParamIds::UpgradeDuration()};
}

std::shared_ptr<IAction> ConstructableModule::CreateAction(const Activity& activity, IActorView& actor) {
    return Engine::Make<Construction>(activity, *this, actor);
}

// A frame takes either from the time that the player was away, or its own.
Engine::Task<> ConstructableModule::ProgressAsync(Engine::CancellationToken) {
    const Controller::IParam* const duration = Entity().Module().TryGetUpgradeDuration();
    if (!duration) {
        Engine::Log::Error(Engine::Format("Usable module '{0}' param '{1}' is not reachable", Object().Path(),
                                          Data::ParamIds::UpgradeDuration()->ToString()));
        co_return;
    }
    auto& remaining = Remaining();
    const auto update = [&] {
        progress.Set(*duration > 0 ? std::clamp(1 - remaining / float(*duration), 0.f, 1.f) : 0);
    };
    while (remaining > 0) {
        update();
        co_await Engine::NextFrame();
        const float granted = constructions->Consume(remaining);
        const float passed = granted > 0 ? granted : float(Engine::FrameLoop::Current().Delta(Engine::Clock::Scaled));
        remaining.Set(std::max(remaining - passed / DurationRate(), 0.f));
    }
    progress.Set(1);
}

void ConstructableModule::Describe(Engine::Description<ConstructableModule>& d) {
    d.Bases<InteractableModule, IParamIdsContainer>();
    DescribeActivities(d);
    d.Authored("constructionView", &ConstructableModule::constructionTemplate);
    d.Injected(&ConstructableModule::constructions, &ConstructableModule::modulesInfo);
}

void ConstructionInfo::Describe(Engine::Description<ConstructionInfo>& d) {
    d.Bases<ActionInfo>();
}

} // namespace Game::View
