#include "Core/Analytics/AnalyticsSlot.h"

namespace Core {

void AnalyticsSlot::Reset(Korvane::Persistence::DataPriority priority) {
    if (priority < Korvane::Persistence::DataPriority::Company)
        return;
    sessionsCount.Set(0);
    firstSessionTime.Set({});
    numbers.Clear();
}

void AnalyticsSlot::Describe(Engine::Description<AnalyticsSlot>& d) {
    d.Bases<Slot>();
    d.Saved("sessionsCount", &AnalyticsSlot::sessionsCount);
    d.Saved("firstSessionTime", &AnalyticsSlot::firstSessionTime);
    d.Saved("numbers", &AnalyticsSlot::numbers);
}

} // namespace Core
