// How the game tells the time.
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/runtime/DateTime.h"

namespace Core {

class TimeInfo : public Engine::Asset {
public:
    // Where the time server answers: the run's setting "timeServer", or else the authored address.
    std::string UrlUnixTime() const;
    // Shorter absences don't count.
    Engine::TimeSpan IgnoreBankDuration() const { return Engine::TimeSpan::FromSeconds(ignoreBankDuration); }
    // Seconds between two looks at the timers that aren't saved; 0 is every frame.
    double TimerUpdateInterval() const { return timerUpdateInterval; }
    Engine::TimeSpan BattleInterval() const { return Engine::TimeSpan::FromSeconds(battleInterval); }

    static void Describe(Engine::Description<TimeInfo>& d);

protected:
    void OnEnable() override;

private:
    std::string urlUnixTime;
    double ignoreBankDuration = 45;
    double timerUpdateInterval = 1;
    double battleInterval = 120;
};

} // namespace Core
