/*
 * Turns the location's running time into pieces of garbage and the number of pieces into effects
 * on needs. Time comes in through Update, which hears the schedule only between SetEnabled(true)
 * and SetEnabled(false). The count itself lives in the record, and a watch on it leads to
 * UpdateEffects, so a spawn here and a cleaning through GarbageCount take the same path.
 */
#include "Game/Controller/Garbage/GarbageController.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Necessities/NecessitiesController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitGroupsController.h"
#include "Game/Data/Garbage/GarbageInfo.h"
#include "Game/Data/Garbage/GarbageRecord.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "packages/helpers/Utils/Const.h"

#include <algorithm>
#include <cmath>

namespace Game::Controller {

using Engine::TimeSpan;

constexpr char EffectsSource[] = "garbage";

static double ValueOf(const IParam* param) {
    return param ? param->Value() : 1;
}

GarbageController::GarbageController(Data::GarbageRecord& slot, const Data::GarbageInfo& info,
                                     const Data::UnitsInfo& unitsInfo, const LocationController& location,
                                     ScheduleController& schedule, const UnitGroupsController& groups,
                                     NecessitiesController& necessities)
    : slot(slot), info(info.TryGet(&location.Id())), location(location), schedule(schedule), necessities(necessities),
      generatorsCurrent(groups.TryGetCountPersistent(info.garbageGeneratorsGroup)),
      generatorsMax(groups.TryGetCapacityMax(info.garbageGeneratorsGroup)) {
    // Without a row for the collector, collectorsMax stays at 1 and leaves the spawn period as it
    // is.
    if (const auto collector = unitsInfo.TryGet(&location.Id(), info.garbageCollector))
        collectorsMax = collector->amountMax;
    slot.garbageCount.Watch(this, &GarbageController::UpdateEffects);
}

Korvane::Helpers::ReactiveValue<int>& GarbageController::GarbageCount() const {
    return slot.garbageCount;
}

TimeSpan GarbageController::CleanDuration() const {
    return info ? info->UseDuration() : TimeSpan();
}

void GarbageController::SetEnabled(bool enabled) {
    // Repeating the present state does nothing, so Update is never added as a listener twice.
    if (std::exchange(isEnabled, enabled) == enabled)
        return;
    if (enabled)
        schedule.OnTimeChanged.AddListener(this, &GarbageController::Update);
    else
        schedule.OnTimeChanged.RemoveListener(this, &GarbageController::Update);
}

// The fuller the location is, the sooner comes the next piece.
void GarbageController::Update(TimeSpan delta) {
    const double current = ValueOf(generatorsCurrent);
    // These checks also keep the divisor below from being zero. Time that passes under such
    // conditions isn't added to sinceLastSpawn.
    if (!info || !location.IsActive() || current < double(Korvane::Helpers::Const::Tiny) || collectorsMax == 0)
        return;
    sinceLastSpawn += delta;
    // With 5 of 10 generators, a cleanerRate of 2 and 2 collectors, the factor is 10 * 2 / (5 * 2)
    // = 2, so a piece takes twice the SpawnPeriod.
    const double factor = ValueOf(generatorsMax) * double(info->cleanerRate) / (current * collectorsMax);
    const TimeSpan period(std::llround(double(info->SpawnPeriod().Ticks()) * factor));
    if (period <= TimeSpan() || sinceLastSpawn < period)
        return;
    // The surplus is kept, and one call spawns one piece at most: with a period of 10 and 25
    // gathered, 15 remain for the next calls.
    sinceLastSpawn = sinceLastSpawn - period;
    slot.garbageCount.Set(slot.garbageCount + 1);
    OnGarbageSpawned();
}

void GarbageController::UpdateEffects(int count) {
    const Data::ParamEffects next = info ? info->GetEffects(count) : Data::ParamEffects();
    if (std::ranges::equal(next, effects)) // one piece more or less seldom matters
        return;
    // The old effects have to go before the field is overwritten, as it is the sole note of what
    // was added under this source.
    for (const Data::ParamEffect& effect : effects)
        necessities.RemoveEffect(EffectsSource, effect);
    effects = next;
    for (const Data::ParamEffect& effect : effects)
        necessities.AddEffect(EffectsSource, effect);
}

} // namespace Game::Controller
