/*
 * Carries the parameters of a source module over into the accumulators of its own module. OnStart
 * finds both modules and listens to the source, UpdateEffects writes the amounts after each
 * change, and OnDestroy takes them out again under the same key.
 */
#include "Game/View/Modules/ModuleParamsEffector.h"

#include "Core/Reactive/TemporalValue.h"
#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Data/Schedule/ScheduleInfo.h"
#include "Game/View/Locations/LocationView.h"
#include "engine/runtime/DateTime.h"

namespace Game::View {

using Controller::ParamAccumulator;

void ModuleParamsEffector::OnStart() {
    const auto* const view = Object().Get<ModuleView>();
    const auto& sources = locationView->Get(sourceModuleId);
    // Both references stay empty here, which is how OnDestroy knows that nothing was added.
    if (!view || sources.empty())
        return;
    module = &view->State();
    source = &sources.front()->State();
    usageDurationParam = module->TryGetParam(usageDurationParamId);
    if (usageDurationParam)
        usageDurationParam->OnChanged.AddListener(this, &ModuleParamsEffector::UpdateEffects);
    for (const auto& [id, param] : source->Params())
        param->OnChanged.AddListener(this, &ModuleParamsEffector::UpdateEffects);
    UpdateEffects();
}

// Two that feed each other would never come to an end.
void ModuleParamsEffector::UpdateEffects() {
    // A change that comes back round while the amounts are being written ends here.
    if (isUpdating)
        return;
    const Core::TemporalValue updating(isUpdating, true);
    // With a timeSpeed of 60, a usage of 120 real seconds lasts 2 game hours, so a source value of
    // 10 is added as 5. Without a duration the divisor is 1; a duration of 0 adds 0 instead of
    // dividing by it.
    const double hours =
        usageDurationParam
            ? Engine::TimeSpan::FromSeconds(*usageDurationParam * double(scheduleInfo->timeSpeed)).TotalHours()
            : 1;
    const std::string key = source->Descriptor().ToString();
    for (const auto& [id, param] : source->Params())
        if (auto* const own = module->TryGetParam<ParamAccumulator>(id))
            own->Add(key, hours > 0 ? *param / hours : 0);
}

void ModuleParamsEffector::OnDestroy() {
    if (!source || !module)
        return;
    for (const auto& [id, param] : source->Params())
        if (auto* const own = module->TryGetParam<ParamAccumulator>(id))
            own->UnAdd(source->Descriptor().ToString());
}

void ModuleParamsEffector::Describe(Engine::Description<ModuleParamsEffector>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleParamsEffector::sourceModuleId, &ModuleParamsEffector::usageDurationParamId>();
    d.Injected(&ModuleParamsEffector::locationView, &ModuleParamsEffector::scheduleInfo);
}

} // namespace Game::View
