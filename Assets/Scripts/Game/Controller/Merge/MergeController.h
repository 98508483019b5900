// The rules of the merge board: two equal things become a better one, rummaging takes breath, which comes back with the
// time, and one quest after the other asks for something.
#pragma once

#include "Game/Controller/Merge/MergablesManager.h"
#include "engine/runtime/Task.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Core {
class TimeController;
}

namespace Game::Controller {

class LocationsController;
class Param;

// One thing that the present quest asks for. It holds the first that fits, so that nobody else counts on that.
class MergableQuestController final : public Engine::Trackable {
public:
    MergableQuestController(const Data::Mergable& mergable, MergablesManager& mergables);
    void Dispose();

    const Data::Mergable& Mergable() const { return mergable; }
    Korvane::Helpers::IReadOnlyReactive<bool>& Completed() { return completed; }

private:
    void UpdateCompleted();

    Data::Mergable mergable;
    MergablesManager& mergables;
    Engine::Ref<MergableController> caught;
    Korvane::Helpers::ReactiveValue<bool> completed;
};

class MergeController final : public Core::Controller<const Data::MergeInfo, Data::MergeSlot> {
public:
    // Points and breath belong to the first location, wherever the player is.
    MergeController(const Data::MergeInfo& info, Data::MergeSlot& slot, Core::TimeController& time,
                    MergablesManager& mergables, LocationsController& locations);
    void Start();

    // Whether the one can be dropped on the other, if the player may move it at all.
    bool Can(const MergableController* source, const MergableController* target) const;
    // Both go, and a better one comes.
    MergableController& Merge(const MergableController& source, const MergableController& target);
    Engine::Event<MergableController*> OnMerged;

    // Until there is more breath; zero when it is full.
    Korvane::Helpers::IReadOnlyReactive<Engine::TimeSpan>& RechargeTimeLeft() { return rechargeTimeLeft; }

    // None after the last quest.
    const Data::MergeQuestInfo* CurrentQuest() const { return currentQuest.get(); }
    std::vector<MergableQuestController*> ActiveQuests() const;
    // Whoever calls it has given the reward.
    void ActivateNextQuests();
    Engine::Event<const Data::MergeQuestInfo*> OnQuestStarted, OnQuestFinished;

private:
    void ActivateQuests(int index);
    void StartEnergy();
    void OnEnergy(double energy);
    void AddEnergyFor(Engine::TimeSpan duration);
    Engine::Task<> RechargeAsync(Engine::CancellationToken);

    Core::TimeController& time;
    MergablesManager& mergables;
    LocationsController& locations;
    Param* mergeEnergy = nullptr; // without it the board takes no breath
    bool isFull = false;
    Engine::CancellationSource recharging{Lifetime()};
    Engine::Task<> recharge;
    Korvane::Helpers::ReactiveValue<Engine::TimeSpan> rechargeTimeLeft;
    Data::MergeInfo::Quest currentQuest;
    std::vector<std::shared_ptr<MergableQuestController>> activeQuests;
};

} // namespace Game::Controller
