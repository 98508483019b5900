/*
 * Gives the slide timer the time left until the next arrival whenever the schedule's current time
 * changes. If the location has no removal view among its children, it doesn't subscribe and leaves
 * the timer alone.
 */
#include "Game/UI/Schedule/FatalUnitsRemovalUI.h"

#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/UI/Schedule/SlideTimerUI.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Units/FatalUnitsRemovalView.h"

namespace Game::UI {

void FatalUnitsRemovalUI::OnStart() {
    timer = Object().Get<SlideTimerUI>();
    removalView = location->Object().GetInChildren<View::FatalUnitsRemovalView>();
    if (removalView)
        schedule->CurrentTime().OnChanged.AddListener(this, &FatalUnitsRemovalUI::SetCurrentTime);
}

void FatalUnitsRemovalUI::SetCurrentTime(Engine::DateTime time) {
    // Tested again because the view can be destroyed while the subscription lasts.
    if (removalView)
        timer->SetTimerRemain(removalView->NextArriveTime() - time);
}

void FatalUnitsRemovalUI::Describe(Engine::Description<FatalUnitsRemovalUI>& d) {
    d.Bases<Component>();
    d.Injected(&FatalUnitsRemovalUI::schedule, &FatalUnitsRemovalUI::location);
}

} // namespace Game::UI
