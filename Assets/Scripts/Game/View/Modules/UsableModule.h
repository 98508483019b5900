// A module that units use: a bed, a bath, the desk of the registration. Whoever is at it is served as the location's
// clock goes on, alone or with others, as the module's mode says; when his usage is complete, he has had what he came
// for.
//
//     "UsableModule": {"mode": "Solo", "usageDurationParam": "UsageDuration",
//       "activities": [{"place": "Left", "actorAnimation": "sleep"}, {"place": "Right", "queue": "Line"}]}
#pragma once

#include "Game/View/Interactions/Interactable.h"
#include "Game/View/Modules/InteractableModule.h"
#include "engine/runtime/DateTime.h"

namespace Game::Controller {
class IParam;
class ScheduleController;
} // namespace Game::Controller

namespace Game::View {

class QueueView;
class Usage;

class UsageInfo final : public ActionInfo {
public:
    // Where one waits for the module; may be none.
    Engine::Ref<QueueView> queue;
    // Among the modules that share the queue: those with the highest are taken first. From -128 to 127.
    int queuePriority = 0;

    // In real seconds.
    float Duration() const override;

    static void Describe(Engine::Description<UsageInfo>& d);

private:
    friend class UsableModule;
    Controller::ScheduleController* schedule = nullptr; // injected
    const Controller::IParam* durationParam = nullptr;  // the module's own
};

class UsableModule : public Interactable<UsageInfo, InteractableModule> {
public:
    InteractionMode Mode() const override { return mode; }
    // Only those that the player owns can be used.
    bool AllowStartAction() const override;
    // A stool that comes with the next level isn't there yet.
    bool IsOffered(const ActionInfo& activity) const override;

    // In the order of their beginning.
    std::vector<std::shared_ptr<Usage>> Usages() const;
    // The game time that one usage takes: a minute, when the module doesn't say.
    Engine::TimeSpan UsageDuration() const;
    // In seconds of game time. None when the module has no such parameter.
    const Controller::IParam* UsageDurationParam() const;

    // "usageDurationParam", "mode", "activities"; "relatedModules": the modules one of which has to be at work before
    // WaitOtherAndServes begins.
    static void Describe(Engine::Description<UsableModule>& d);

protected:
    void OnCreate() override;
    void OnStart() override;
    Engine::Task<> ProgressAsync(Engine::CancellationToken token) override;
    std::shared_ptr<IAction> CreateAction(const Activity& activity, IActorView& actor) override;

private:
    // Whom the module serves at the moment, one after the other.
    struct Service {
        std::shared_ptr<Usage> client;
        int longestQueue = 0; // that the host has seen
    };

    Controller::ModuleState& State() const;
    void ApplyInProgress(bool isInProgress);
    std::shared_ptr<Usage> UsageAt(size_t place) const;
    bool IsRelatedModuleAtWork() const;
    // Both belong to one tick of the clock.
    void ServeNext(Service& service, Engine::TimeSpan passed);
    void AdvancePairs(Engine::TimeSpan passed);

    Data::ParamId* usageDurationParam = nullptr;
    InteractionMode mode = InteractionMode::Collective;
    std::vector<Engine::Ref<UsableModule>> relatedModules;
    Controller::ScheduleController* schedule = nullptr; // injected
};

// One unit's turn.
class Usage final : public Action<UsageInfo, UsableModule>, public IActionWithProgress {
public:
    Usage(std::shared_ptr<const ActionInfo> info, UsableModule& module, IActorView& actor);

    // The game time in which the unit was served since it has been at it.
    Korvane::Helpers::IReadOnlyReactive<Engine::TimeSpan>& Duration() { return duration; }
    // 1 or more: the unit has had what it came for.
    Korvane::Helpers::IReadOnlyReactive<float>& Progress() override { return progress; }
    // Whether it is being served.
    Korvane::Helpers::IReadOnlyReactive<bool>& InProgress() override { return inProgress; }
    // All who use the module now, this unit too.
    std::vector<IActorView*> Companions() const;

    void Dispose() override;

private:
    friend class UsableModule;
    void Advance(Engine::TimeSpan passed);
    void OnActive(bool active);
    void Restart();

    Korvane::Helpers::ReactiveValue<Engine::TimeSpan> duration;
    Korvane::Helpers::ReactiveValue<float> progress;
    Korvane::Helpers::ReactiveValue<bool> inProgress;
};

} // namespace Game::View
