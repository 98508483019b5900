#include "Game/View/Modules/UsableModule.h"

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/View/Interactions/QueueView.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Log.h"

namespace Game::View {

using Engine::TimeSpan;

float UsageInfo::Duration() const {
    return durationParam ? schedule->ToRealSeconds(float(*durationParam)) : ActionInfo::Duration();
}

void UsableModule::OnCreate() {
    Interactable::OnCreate();
    for (const auto& activity : Activities())
        if (activity->queue)
            activity->queue->RegisterUsable(*this, float(activity->queuePriority));
    InProgress().OnChanged.AddListener(this, &UsableModule::ApplyInProgress);
}

void UsableModule::OnStart() {
    for (const auto& activity : Activities())
        activity->durationParam = UsageDurationParam();
    Interactable::OnStart();
}

Controller::ModuleState& UsableModule::State() const {
    return Object().Get<ModuleView>()->State();
}

bool UsableModule::AllowStartAction() const {
    return State().IsOwned();
}

bool UsableModule::IsOffered(const ActionInfo& activity) const {
    return !activity.place || activity.place->IsActive();
}

const Controller::IParam* UsableModule::UsageDurationParam() const {
    return State().TryGetParam(usageDurationParam);
}

TimeSpan UsableModule::UsageDuration() const {
    const Controller::IParam* const seconds = UsageDurationParam();
    return TimeSpan::FromSeconds(seconds ? *seconds : 60.0);
}

std::vector<std::shared_ptr<Usage>> UsableModule::Usages() const {
    std::vector<std::shared_ptr<Usage>> usages;
    for (const auto& action : Actions())
        usages.push_back(std::static_pointer_cast<Usage>(action));
    return usages;
}

std::shared_ptr<Usage> UsableModule::UsageAt(size_t place) const {
    return place < Activities().size() ? std::static_pointer_cast<Usage>(TryGetAction(*Activities()[place])) : nullptr;
}

std::shared_ptr<IAction> UsableModule::CreateAction(const Activity& activity, IActorView& actor) {
    return Engine::Make<Usage>(activity, *this, actor);
}

void UsableModule::ApplyInProgress(bool isInProgress) {
    const bool isForAll = mode == InteractionMode::Collective || mode == InteractionMode::Solo;
    if (isForAll || !isInProgress)
        for (const auto& usage : Usages())
            usage->inProgress.Set(isInProgress && usage->isActive); // others are still on their way
}

bool UsableModule::IsRelatedModuleAtWork() const {
    return std::ranges::any_of(relatedModules, [](const auto& related) {
        return related && related->AllowStartAction() && related->IsProgressing();
    });
}

Engine::Task<> UsableModule::ProgressAsync(Engine::CancellationToken) {
    if (!UsageDurationParam()) {
        Engine::Log::Error(Engine::Format("Usable module '{0}' param '{1}' is not reachable", Object().Path(),
                                          usageDurationParam ? usageDurationParam->ToString() : "none"));
        co_return;
    }
    if (mode == InteractionMode::WaitTwoAndServes) {
        UsageAt(1)->inProgress.Set(true);
        UsageAt(2)->inProgress.Set(true);
        co_return;
    }
    if (mode == InteractionMode::WaitOtherAndServes) {
        if (relatedModules.empty())
            co_return;
        co_await Engine::Until([&] { return IsRelatedModuleAtWork(); });
    }
    Service service;
    for (;;) {
        const TimeSpan passed = co_await schedule->OnTimeChanged.Next();
        if (mode == InteractionMode::OddServesEven)
            AdvancePairs(passed);
        else if (mode == InteractionMode::FirstServesOther || mode == InteractionMode::WaitOtherAndServes)
            ServeNext(service, passed);
        else
            for (const auto& usage : Usages())
                if (usage->isActive && InProgress())
                    usage->Advance(passed);
    }
}

// The host's own progress is that of all who have waited for him.
void UsableModule::ServeNext(Service& service, TimeSpan passed) {
    const auto usages = Usages();
    const auto host = mode == InteractionMode::FirstServesOther ? UsageAt(0) : nullptr;
    const auto isWaiting = [&](const auto& usage) { return usage != host && !usage->IsComplete(); };
    const auto release = [&] {
        if (host)
            host->inProgress.Set(false);
        std::exchange(service.client, nullptr)->inProgress.Set(false);
    };

    if (service.client && service.client->IsDisposed())
        release();
    if (!service.client)
        for (const auto& usage : usages)
            if (!service.client && isWaiting(usage) && usage->isActive)
                service.client = usage;
    const auto client = service.client;
    if (!client || !client->isActive || (host && !host->isActive))
        return;

    const int waiting = int(std::ranges::count_if(usages, isWaiting));
    service.longestQueue = std::max(service.longestQueue, waiting);
    client->Advance(passed);
    // Whoever hears of it may have ended it all.
    if (host && InProgress()) {
        host->inProgress.Set(true);
        host->duration.Set(host->duration.Value() + passed);
        host->progress.Set((client->progress + float(service.longestQueue - waiting)) / float(service.longestQueue));
    }
    if (client->IsComplete())
        release();
}

// Two who belong together are as far as the later of them.
void UsableModule::AdvancePairs(TimeSpan passed) {
    for (size_t place = 0; place < Activities().size(); place += 2) {
        const auto first = UsageAt(place), second = UsageAt(place + 1);
        const bool isServed =
            first && second && first->isActive && second->isActive && !(first->IsComplete() && second->IsComplete());
        if (first && !second)
            first->Restart();
        const TimeSpan duration =
            isServed ? std::min(first->Duration().Value(), second->Duration().Value()) + passed : TimeSpan();
        for (const auto& usage : {first, second}) {
            if (!usage)
                continue;
            usage->inProgress.Set(isServed);
            if (!isServed)
                continue;
            usage->duration.Set(duration);
            usage->progress.Set(float(duration.TotalSeconds() / *UsageDurationParam()));
        }
    }
}

Usage::Usage(std::shared_ptr<const ActionInfo> info, UsableModule& module, IActorView& actor)
    : Action(std::move(info), module, actor) {
    isActive.OnChanged.AddListener(this, &Usage::OnActive);
}

std::vector<IActorView*> Usage::Companions() const {
    std::vector<IActorView*> all;
    if (Interactable())
        for (const auto& action : Interactable()->Actions())
            if (action->ActorView())
                all.push_back(action->ActorView());
    return all;
}

void Usage::OnActive(bool active) {
    if (!active)
        Restart();
}

void Usage::Restart() {
    duration.Set({});
    progress.Set(0);
}

void Usage::Advance(TimeSpan passed) {
    inProgress.Set(true);
    duration.Set(duration.Value() + passed);
    const double seconds = duration.Value().TotalSeconds(), needed = *Interactable()->UsageDurationParam();
    progress.Set(seconds < needed ? float(seconds / needed) : 1);
}

// The module has forgotten the unit by then, and would serve it for ever.
void Usage::Dispose() {
    Action::Dispose();
    inProgress.Set(false);
}

void UsageInfo::Describe(Engine::Description<UsageInfo>& d) {
    d.Bases<ActionInfo>();
    d.Authored<&UsageInfo::queue, &UsageInfo::queuePriority>();
    d.Injected(&UsageInfo::schedule);
}

void UsableModule::Describe(Engine::Description<UsableModule>& d) {
    d.Bases<InteractableModule>();
    DescribeActivities(d);
    d.Authored<&UsableModule::usageDurationParam, &UsableModule::mode, &UsableModule::relatedModules>();
    d.Injected(&UsableModule::schedule);
}

} // namespace Game::View
