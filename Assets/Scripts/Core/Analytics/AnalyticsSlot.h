// What is counted about the player.
#pragma once

#include "engine/runtime/DateTime.h"
#include "packages/helpers/Reactive/ReactiveDictionary.h"
#include "packages/persistence/Slot.h"

namespace Core {

class AnalyticsSlot final : public Korvane::Persistence::Slot, public Korvane::Persistence::IResettable {
public:
    Korvane::Helpers::ReactiveValue<int> sessionsCount;
    Korvane::Helpers::ReactiveValue<Engine::DateTime> firstSessionTime;
    Korvane::Helpers::ReactiveDictionary<std::string, Korvane::Helpers::ReactiveValue<double>> numbers;

    // Only the company's reset clears anything.
    void Reset(Korvane::Persistence::DataPriority priority) override;

    static void Describe(Engine::Description<AnalyticsSlot>& d);
};

} // namespace Core
