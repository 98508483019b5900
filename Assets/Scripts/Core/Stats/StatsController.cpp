#include "Core/Stats/StatsController.h"

#include "engine/runtime/Format.h"
#include "engine/runtime/Scope.h"

namespace Core {

using Korvane::Persistence::DataPriority;

StatsController::StatsController(StatsInfo& info, StatsSlot& slot, Engine::Scope& scope) : Controller(info, slot) {
    for (IStatController* const stat : info.StatControllers()) {
        const std::string id = stat->Id();
        if (const auto* const known = namedCustomStats.Find(id))
            Error(Engine::Format("Duplicating stat '{0}' {1} & {2}", id, Engine::Class::ShortNameOf(typeid(*stat)),
                                 Engine::Class::ShortNameOf(typeid(**known))));
        namedCustomStats.Set(id, stat);
    }
    for (const auto& [id, stat] : namedCustomStats) {
        scope.Inject(*stat);
        if (auto* const writable = dynamic_cast<IWritableStatController*>(stat))
            writable->SetCurrent(GetNumber(id));
    }
}

StatsController::Stat<double> StatsController::GetNumber(const std::string& key) {
    return Slot().numbers.GetOrAdd(key, [&] { return std::make_shared<Value<double>>(Info().Get(key).defaultValue); });
}

Korvane::Helpers::IReadOnlyReactive<double>& StatsController::Get(const std::string& key) {
    if (const auto* const computed = namedCustomStats.Find(key)) {
        if (auto* const current = (*computed)->Current())
            return *current;
        Error(Engine::Format("StatController '{0}' has no current value", (*computed)->Id()));
    }
    return *GetNumber(key);
}

StatsController::AnyStat StatsController::TryGet(const std::string& key) const {
    if (Stat<bool> truth = Slot().bools[key])
        return truth;
    if (Stat<double> number = Slot().numbers[key])
        return number;
    return {};
}

// What the program needs stays.
void StatsSlot::Reset(DataPriority priority) {
    if (priority < DataPriority::User)
        return;
    for (const auto& [id, truth] : bools)
        former.push_back(truth);
    for (const auto& [id, number] : numbers)
        former.push_back(number);
    bools.Clear();
    numbers.Clear();
}

void StatMax::Data::Describe(Engine::Description<Data>& d) {
    d.Saved("@", &Data::value);
}

void StatsSlot::Describe(Engine::Description<StatsSlot>& d) {
    d.Bases<Slot>();
    d.Saved("*", &StatsSlot::custom);
    d.Saved("Bools", &StatsSlot::bools);
    d.Saved("Numbers", &StatsSlot::numbers);
}

} // namespace Core
