// One job of one location's day: from when to when.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/runtime/DateTime.h"

namespace Game::Data {

// What a job looks like, wherever it happens.
struct JobCommonInfo {
    JobId* job = nullptr;
    std::string icon;

    static void Describe(Engine::Description<JobCommonInfo>& d);
};

class JobInfo : public Engine::Trackable {
public:
    static constexpr int SecondsPerDay = 86400;

    LocationId* location = nullptr;
    JobId* job = nullptr;
    int timeBegin = 0; // seconds after midnight
    int timeEnd = 0;   // not after the beginning: the job spans midnight; at the beginning: it lasts all day
    const JobCommonInfo* common = nullptr;

    Engine::TimeSpan TimeBegin() const { return Engine::TimeSpan(0, 0, timeBegin); }
    Engine::TimeSpan TimeEnd() const { return Engine::TimeSpan(0, 0, timeEnd); }
    Engine::TimeSpan Duration() const;
    const std::string& Icon() const;

    // By the time of day alone.
    bool TimeRangeContains(Engine::DateTime time) const { return TimeRangeContains(time.TimeOfDay()); }
    bool TimeRangeContains(Engine::TimeSpan timeOfDay) const;
    // From 0 to 1. Outside of a job that spans midnight 0; before any other 0, after it 1.
    float GetProgress(Engine::DateTime time) const;
};

} // namespace Game::Data
