#include "Game/Controller/Events/RealEventsController.h"

#include "Core/Time/TimeController.h"
#include "Game/Data/RemoteBalance/RemoteBalanceInfo.h"
#include "engine/runtime/FrameLoop.h"

namespace Game::Controller {

using Data::RealEventId;

RealEventsController::RealEventsController(Core::TimeController& time, const Data::RealEventsInfo& info,
                                           Engine::Scope& container, const Data::RemoveEventConfig& settings)
    : info(info), container(container) {
    if (!settings.generalEventsParameters.isEnabledAllEvents)
        return;
    if (time.IsSynchronized())
        Begin();
    else
        time.OnSynchronized.AddListenerOnce(this, &RealEventsController::Begin);
}

void RealEventsController::Begin() {
    for (const auto& event : info.Infos()) {
        if (!event || info.TryGet(event->Id()) != event.get())
            continue; // its mistake is in the log; another one has its name
        Engine::Scope own(&container);
        own.Instance<Data::IRealEventScheduleInfo>(event->ScheduleInfo());
        own.Instance<Data::IRealEventMechanicInfo>(event->MechanicInfo());
        const auto schedule = Core::CoupleFactory<Data::IRealEventScheduleInfo, IScheduleController>::Resolve(own);
        const auto mechanic = Core::CoupleFactory<Data::IRealEventMechanicInfo, IMechanicController>::Resolve(own);
        if (!schedule || !mechanic)
            continue;
        // It may have ended while the player was away. One that is still to come hasn't: the clock is behind.
        if (!schedule->IsAvailable() && schedule->TimeToStart() <= Engine::TimeSpan())
            lastRewards += mechanic->Disabled();
        allEvents.Add(event->Id(), RealEvent{schedule, mechanic});
    }
    if (!allEvents.IsEmpty())
        PollAsync().Forget();
}

std::vector<RealEventId*> RealEventsController::ActiveEvents() const {
    std::vector<RealEventId*> active;
    for (const auto& [id, event] : allEvents)
        if (event.isActive)
            active.push_back(id);
    return active;
}

Engine::Task<> RealEventsController::PollAsync() {
    while (true) {
        for (auto& [id, event] : allEvents)
            Poll(id, event);
        co_await Engine::Delay(1);
    }
}

void RealEventsController::Poll(RealEventId* id, RealEvent& event) {
    event.schedule->UpdateTime();
    const bool isAvailable = event.schedule->IsAvailable();
    if (isAvailable == event.isActive)
        return;
    if (!isAvailable)
        lastRewards += event.mechanic->Disabled();
    event.isActive = isAvailable;
    (isAvailable ? OnEventStart : OnEventFinish)(id);
}

} // namespace Game::Controller
