#include "Game/Data/Schedule/JobInfo.h"

#include "packages/helpers/Extensions/ExtensionsInt.h"

namespace Game::Data {

const std::string& JobInfo::Icon() const {
    static const std::string none;
    return common ? common->icon : none;
}

Engine::TimeSpan JobInfo::Duration() const {
    const int length = timeEnd - timeBegin;
    return Engine::TimeSpan(0, 0, length > 0 ? length : length + SecondsPerDay);
}

static int SecondsOfDay(Engine::TimeSpan timeOfDay) {
    const int64_t seconds = timeOfDay.Ticks() / Engine::TimeSpan::TicksPerSecond;
    return Korvane::Helpers::Mod(int(seconds % JobInfo::SecondsPerDay), JobInfo::SecondsPerDay);
}

bool JobInfo::TimeRangeContains(Engine::TimeSpan timeOfDay) const {
    const int seconds = SecondsOfDay(timeOfDay);
    return timeBegin < timeEnd ? timeBegin <= seconds && seconds < timeEnd : seconds >= timeBegin || seconds < timeEnd;
}

float JobInfo::GetProgress(Engine::DateTime time) const {
    int seconds = SecondsOfDay(time.TimeOfDay());
    int length = timeEnd - timeBegin;
    if (length <= 0) {
        if (!TimeRangeContains(time))
            return 0;
        length += SecondsPerDay;
        if (seconds < timeBegin)
            seconds += SecondsPerDay;
    }
    return length == 0 ? 0 : std::clamp(float(seconds - timeBegin) / float(length), 0.0f, 1.0f);
}

void JobCommonInfo::Describe(Engine::Description<JobCommonInfo>& d) {
    d.Authored<&JobCommonInfo::job, &JobCommonInfo::icon>();
}

} // namespace Game::Data
