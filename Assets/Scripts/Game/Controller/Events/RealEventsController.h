// The events of the calendar: looks every second which of them have begun or ended, by the synchronized clock.
#pragma once

#include "Core/CoupleFactory.h"
#include "Game/Data/Events/RealEventsInfo.h"
#include "engine/runtime/OrderedMap.h"
#include "engine/runtime/Task.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Core {
class TimeController;
}
namespace Game::Data {
class RemoveEventConfig;
}

namespace Game::Controller {

// When an event is on.
class IScheduleController : public Engine::Trackable {
public:
    // What is left until it begins, and until it ends; each holds its last value when that has happened.
    Korvane::Helpers::ReactiveValue<Engine::TimeSpan> StartTime, EndTime;
    virtual Engine::DateTime StartDate() const = 0;
    virtual Engine::DateTime EndDate() const = 0;
    // Below zero when it has begun.
    virtual Engine::TimeSpan TimeToStart() const = 0;
    virtual bool IsAvailable() const = 0;
    virtual void UpdateTime() = 0;
    // Shifts an event against its calendar by so much more. No kind of schedule heeds it yet.
    void SetOffsetTime(Engine::TimeSpan offset) { offsetTime += offset; }

protected:
    Engine::TimeSpan offsetTime;
};

// What an event does.
class IMechanicController : public Engine::Trackable {
public:
    // Whether the player takes part.
    virtual bool IsEnabled() const = 0;
    virtual void Enabled() = 0;
    // Gives what he tells the player that he gets for it; mostly nothing.
    virtual std::string Disabled() = 0;
    // Takes the player there.
    virtual void Activated() = 0;
    virtual bool IsActivated() const = 0;
};

class RealEventsController final : public Engine::Trackable {
public:
    struct RealEvent {
        std::shared_ptr<IScheduleController> schedule;
        std::shared_ptr<IMechanicController> mechanic;
        bool isActive = false;
    };
    using Events = Engine::OrderedMap<Data::RealEventId*, RealEvent>;

    RealEventsController(Core::TimeController& time, const Data::RealEventsInfo& info, Engine::Scope& container,
                         const Data::RemoveEventConfig& settings);

    // Empty before the clock is synchronized, and while events are switched off from outside.
    const Events& AllEvents() const { return allEvents; }
    std::vector<Data::RealEventId*> ActiveEvents() const;
    Engine::Event<Data::RealEventId*> OnEventStart, OnEventFinish;
    // What the player got when an event ended, as he reads it. Whoever tells him empties it.
    std::string lastRewards;

private:
    void Begin();
    Engine::Task<> PollAsync();
    void Poll(Data::RealEventId* id, RealEvent& event);

    const Data::RealEventsInfo& info;
    Engine::Scope& container;
    Events allEvents;
};

} // namespace Game::Controller
