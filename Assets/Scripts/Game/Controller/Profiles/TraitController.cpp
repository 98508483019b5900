#include "Game/Controller/Profiles/TraitController.h"

#include "Game/Controller/Profiles/ProfileController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/IntentsController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Profiles/ProfilesInfo.h"
#include "engine/runtime/Random.h"

namespace Game::Controller {

using Engine::TimeSpan;

PeriodicTraitController::PeriodicTraitController(TimeSpan period, ScheduleController& schedule)
    : period(period), waitingTime(TimeSpan::FromSeconds(period.TotalSeconds() * double(Engine::Random::Value()))) {
    schedule.OnMinutePassed.AddListener(this, &PeriodicTraitController::OnMinutePassed);
}

void PeriodicTraitController::OnMinutePassed(TimeSpan passed) {
    waitingTime = waitingTime + passed;
    if (waitingTime < period)
        return;
    waitingTime = waitingTime - period;
    Act();
}

ChangeTraitController::ChangeTraitController(const Data::ChangeTraitInfo& info, ProfileController& profile,
                                             ScheduleController& schedule)
    : PeriodicTraitController(info.ChangePeriod(), schedule), info(info), profile(profile) {}

void ChangeTraitController::Act() {
    profile.RemoveTraits(
        [this](const ITraitController& trait) { return !trait.Info() || trait.Info()->Id() != info.Id(); });
    std::vector<Data::TraitId*> drawn = profile.Info().EnumerateTraitIds(true);
    std::erase(drawn, info.Id());
    profile.AddTraits(drawn);
    OnChanged();
}

PeriodicIntentTraitController::PeriodicIntentTraitController(const Data::PeriodicIntentTraitInfo& info,
                                                             ScheduleController& schedule, IntentsController& intents,
                                                             UnitController& unit)
    : PeriodicTraitController(info.ChangePeriod(), schedule), info(info), intents(intents), unit(unit) {}

void PeriodicIntentTraitController::Act() {
    intents.Wish(unit, info.IntentId());
}

void RegisterTraits() {
    TraitFactory::Register<Data::TraitInfo, TraitController>();
    TraitFactory::Register<Data::ChangeTraitInfo, ChangeTraitController>();
    TraitFactory::Register<Data::PeriodicIntentTraitInfo, PeriodicIntentTraitController>();
}

} // namespace Game::Controller
