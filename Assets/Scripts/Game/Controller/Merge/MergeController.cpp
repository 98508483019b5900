/*
 * Runs the merge board on top of MergablesManager: it joins equal things, recharges energy and
 * leads through the quests. Start begins the first quest and, once the time is synchronized, pays
 * out the energy for the absence before it watches the parameter. From then on OnEnergy starts and
 * stops the recharge loop as the energy falls below its maximum or reaches it. Quest controllers
 * listen to the board themselves and claim fitting things by marking them as quested.
 */
#include "Game/Controller/Merge/MergeController.h"

#include "Core/Time/TimeController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Params/Param.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "engine/runtime/FrameLoop.h"

#include <algorithm>

namespace Game::Controller {

using Data::MergeQuestInfo;
using Engine::DateTime;
using Engine::TimeSpan;

MergableQuestController::MergableQuestController(const Data::Mergable& mergable, MergablesManager& mergables)
    : mergable(mergable), mergables(mergables) {
    mergables.OnAdded.AddListener(this, &MergableQuestController::UpdateCompleted);
    mergables.OnRemoved.AddListener(this, &MergableQuestController::UpdateCompleted);
    UpdateCompleted();
}

void MergableQuestController::Dispose() {
    mergables.OnAdded.RemoveListeners(this);
    mergables.OnRemoved.RemoveListeners(this);
}

// A thing once caught is kept while it is on the board. The mark makes other quests pass it over:
// if two wanted entries ask for the same kind and level and one such thing lies there, the first
// entry completes and the second waits.
void MergableQuestController::UpdateCompleted() {
    if (caught && mergables.Contains(*caught))
        return;
    caught = mergables.TryGetFirst(*mergable.id, [this](const MergableController& each) {
        return !each.State().Quested() && each.IsFree() && each.State().Level() == mergable.level;
    });
    if (caught)
        caught->State().SetQuested(true);
    completed.Set(bool(caught));
}

MergeController::MergeController(const Data::MergeInfo& info, Data::MergeSlot& slot, Core::TimeController& time,
                                 MergablesManager& mergables, LocationsController& locations)
    : Controller(info, slot), time(time), mergables(mergables), locations(locations) {}

void MergeController::Start() {
    ActivateQuests(Slot().questIndex);
    const LocationController* const first = locations.TryGetOwned(*locations.Info().InitialLocationId());
    mergeEnergy = first ? first->Params().TryGetParam<Param>(Info().energyParamId) : nullptr;
    if (mergeEnergy && time.IsSynchronized())
        StartEnergy();
    else if (mergeEnergy) // before that nobody knows how long the player was away
        time.OnSynchronized.AddListenerOnce(this, &MergeController::StartEnergy);
}

bool MergeController::Can(const MergableController* source, const MergableController* target) const {
    return source && target && source != target && target->CanUpgrade() && &source->Kind() == &target->Kind() &&
           source->State().Level() == target->State().Level();
}

// Expects a pair that Can accepts, as nothing is tested here. Two things of level 2 give one of
// level 3. It is added before the others go, so a quest that loses its thing in Remove can already
// catch the new one. Callers shouldn't use the two references afterwards.
MergableController& MergeController::Merge(const MergableController& source, const MergableController& target) {
    MergableController& merged = mergables.Add(target.Kind(), target.State().Level() + 1);
    mergables.Remove(source);
    mergables.Remove(target);
    OnMerged(&merged);
    return merged;
}

// What came back while the player was away counts in whole periods; the rest of the last one goes on.
void MergeController::StartEnergy() {
    auto& last = Slot().lastRechargeTime;
    const DateTime now = time.Now();
    if (last.Value() == DateTime()) {
        mergeEnergy->Set(Info().energyRange.max);
        last.Set(now);
    } else if (last.Value() < now) {
        // Needs the old time, so it comes before the time is moved. With a period of 2 minutes, a
        // last time of 10:00 and now 10:05, two periods are paid and the time becomes 10:04; the
        // remaining minute counts towards the next period. The period must not be zero, as it is a
        // divisor.
        AddEnergyFor(now - last.Value());
        const TimeSpan period = Info().EnergyPeriod();
        last.Set(last.Value() + TimeSpan((now - last.Value()).Ticks() / period.Ticks() * period.Ticks()));
    } else
        last.Set(now); // the clock was turned back

    // Gives OnEnergy the true state to compare with from its first call on.
    isFull = *mergeEnergy >= Info().energyRange.max;
    mergeEnergy->Watch(this, &MergeController::OnEnergy);
}

// It comes back from the moment at which it is no longer full.
void MergeController::OnEnergy(double energy) {
    const bool wasFull = std::exchange(isFull, energy >= Info().energyRange.max);
    // With a maximum of 100, going from 100 to 90 starts a new period, while going on from 90 to
    // 80 leaves the running one alone.
    if (wasFull && !isFull)
        Slot().lastRechargeTime.Set(time.Now());
    if (isFull)
        recharging.Cancel();
    else if (recharge.IsDone())
        recharge = RechargeAsync(recharging.Restart());
}

void MergeController::AddEnergyFor(TimeSpan duration) {
    const auto& range = Info().energyRange;
    // Returning here also keeps energy above the maximum, which the clamp below would cut.
    // Otherwise 95 with two periods at a rate of 3 gives 101 and is clamped to a maximum of 100.
    if (*mergeEnergy >= range.max || duration < TimeSpan())
        return;
    const int64_t periods = duration.Ticks() / Info().EnergyPeriod().Ticks();
    mergeEnergy->Set(range.Clamp(*mergeEnergy + double(periods) * Info().energyRate));
}

Engine::Task<> MergeController::RechargeAsync(Engine::CancellationToken) {
    // The loop has no end of its own; OnEnergy cancels it when the energy is full.
    while (true) {
        const TimeSpan passed = time.Now() - Slot().lastRechargeTime.Value();
        if (passed >= Info().EnergyPeriod()) {
            Slot().lastRechargeTime.Set(time.Now());
            AddEnergyFor(passed);
        }
        // After a payout this is zero, because the time passed was measured before it. That is
        // also the value left when the payout has filled the energy and ended the loop.
        rechargeTimeLeft.Set(std::max(TimeSpan(), Info().EnergyPeriod() - passed));
        co_await Engine::NextStep();
    }
}

std::vector<MergableQuestController*> MergeController::ActiveQuests() const {
    std::vector<MergableQuestController*> quests;
    for (const auto& quest : activeQuests)
        quests.push_back(quest.get());
    return quests;
}

void MergeController::ActivateQuests(int index) {
    const auto& quests = Info().Quests();
    // An index outside the table means no quest, and OnQuestStarted is then raised with null. The
    // new controllers are appended, so the list must be empty before the call.
    currentQuest = index >= 0 && size_t(index) < quests.size() ? quests[size_t(index)] : nullptr;
    if (const auto* const wanted =
            currentQuest ? dynamic_cast<const Data::MergeEntityInfo*>(currentQuest->entity.get()) : nullptr)
        for (const Data::Mergable& mergable : wanted->Mergables())
            activeQuests.push_back(Engine::Make<MergableQuestController>(mergable, mergables));
    OnQuestStarted(currentQuest.get());
}

void MergeController::ActivateNextQuests() {
    // The old controllers stop listening first, so whatever a listener of OnQuestFinished takes
    // from the board doesn't make them catch something else. They stay in the list until that
    // event is over.
    for (const auto& quest : activeQuests)
        quest->Dispose();
    OnQuestFinished(currentQuest.get());
    activeQuests.clear();
    Slot().questIndex.Set(Slot().questIndex + 1);
    ActivateQuests(Slot().questIndex);
}

} // namespace Game::Controller
