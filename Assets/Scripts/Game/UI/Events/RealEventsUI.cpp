#include "Game/UI/Events/RealEventsUI.h"

#include "Core/Modals/ModalsController.h"
#include "Core/Time/TimeController.h"
#include "Game/Controller/Events/RealEventsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/UI/Bank/BankUI.h"
#include "Game/UI/Events/RealEventEndedModal.h"
#include "Game/UI/Events/RealEventView.h"
#include "Game/UI/Modals/Stage.h"
#include "engine/runtime/FrameLoop.h"

namespace Game::UI {

using Controller::RealEventsController;
using Data::RealEventId;

// The player is where it takes place, and may stay.
static bool IsThere(const RealEventsController::RealEvent& event) {
    return event.mechanic->IsActivated() && event.mechanic->IsEnabled();
}

// Before the clock is right nobody knows of any event.
void RealEventsUI::OnStart() {
    if (time->IsSynchronized())
        Begin();
    else
        time->OnSynchronized.AddListenerOnce(this, &RealEventsUI::Begin);
}

void RealEventsUI::Begin() {
    realEvents->OnEventStart.AddListener(this, &RealEventsUI::UpdateView);
    realEvents->OnEventFinish.AddListener(this, &RealEventsUI::Finish);
    for (const auto& [id, event] : realEvents->AllEvents()) {
        event.schedule->StartTime.OnChanged.AddListener(this, [this, id] { UpdateView(id); });
        UpdateView(id);
    }
    const auto isOpen = [](const auto& each) { return IsThere(each.second); };
    if (realEvents->ActiveEvents().empty() && std::ranges::none_of(realEvents->AllEvents(), isOpen))
        CheckHome();
}

void RealEventsUI::UpdateView(RealEventId* id) {
    const auto& event = *realEvents->AllEvents().Find(id);
    const Engine::TimeSpan left = event.schedule->TimeToStart();
    const bool isSoon = left > Engine::TimeSpan() && left < EventAnnouncementTimer();
    const auto view = eventViews.find(id);
    const bool isShown = view != eventViews.end();
    if (event.schedule->IsAvailable() || isSoon || IsThere(event)) { // the card leads home, too
        if (isShown)
            return;
        Engine::SceneObject& made = viewEvent.Make(*placeEventView, container);
        made.Get<RealEventView>()->Follow({id, event.schedule.get(), event.mechanic.get()});
        eventViews[id] = &made;
    } else if (isShown) {
        view->second->Destroy();
        eventViews.erase(view);
    }
}

void RealEventsUI::Finish(RealEventId* id) {
    UpdateView(id);
    CheckHome();
}

void RealEventsUI::CheckHome() {
    if (!location->Info().isListed || !realEvents->lastRewards.empty())
        SayGoodbyeAsync(speaking.Restart()).Forget();
}

// What was earned there is worth nothing any more, and nobody should pay to triple it. Lessons switch that window on
// again when they end. Who is elsewhere is told when he has nothing else to read.
Engine::Task<> RealEventsUI::SayGoodbyeAsync(Engine::CancellationToken) const {
    const bool isThere = !location->Info().isListed;
    const auto isHeard = [&] {
        return stage->IsFree() && (isThere || (modals->Stack().size() == 1 && !(bankUI && bankUI->IsOpening())));
    };
    co_await Engine::Until(isHeard);
    if (isThere && bankUI)
        bankUI->SetEnabled(false);
    modals->Show<RealEventEndedModal>()->Follow(std::exchange(realEvents->lastRewards, ""));
}

void RealEventsUI::Describe(Engine::Description<RealEventsUI>& d) {
    d.Bases<Component>();
    d.Authored<&RealEventsUI::placeEventView, &RealEventsUI::viewEvent, &RealEventsUI::eventAnnouncementTimer>();
    d.Injected(&RealEventsUI::time, &RealEventsUI::realEvents, &RealEventsUI::location, &RealEventsUI::container,
               &RealEventsUI::modals);
    d.Injected(&RealEventsUI::bankUI, false);
    d.Injected(&RealEventsUI::stage);
}

} // namespace Game::UI
