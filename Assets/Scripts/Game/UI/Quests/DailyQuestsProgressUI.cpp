/*
 * Shows the points of the day on a slider and as a number, and the time left as text. Each
 * component subscribes in OnStart and from then on only reacts to new values.
 */
#include "Game/UI/Quests/DailyQuestsProgressUI.h"

#include "Core/Time/TimeController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/UI/Controls/SliderUI.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Numbers.h"

#include <algorithm>

namespace Game::UI {

void DailyQuestsProgressUI::OnStart() {
    if (Controller::IParam* const points = quests->DailyPoints())
        points->Watch(this, &DailyQuestsProgressUI::UpdateSlider);
}

void DailyQuestsProgressUI::UpdateSlider(double points) {
    // The list must hold at least one chest, and the last one sets the end of the scale. With 100
    // there and 120 points, the slider stops at 100 while the number says 120.
    const double most = quests->Info().Chests().back()->dailyPoints;
    slider->Refresh(0, float(most), float(std::clamp(points, 0.0, most)), true);
    count->SetText(Engine::FormatNumber(points, "N0"));
}

void DailyQuestsTimerUI::OnStart() {
    time->ListenTimerRemain(Controller::QuestsController::DailyTimerId, {this, &DailyQuestsTimerUI::UpdateTimer});
}

void DailyQuestsTimerUI::UpdateTimer(Engine::TimeSpan left) {
    // The backslashes make the colons literal: 3725 seconds read 01:02:05.
    label->SetText(left.ToString("hh\\:mm\\:ss"));
}

void DailyQuestsProgressUI::Describe(Engine::Description<DailyQuestsProgressUI>& d) {
    d.Bases<Component>();
    d.Authored<&DailyQuestsProgressUI::slider, &DailyQuestsProgressUI::count>();
    d.Injected(&DailyQuestsProgressUI::quests);
}
void DailyQuestsTimerUI::Describe(Engine::Description<DailyQuestsTimerUI>& d) {
    d.Bases<Component>();
    d.Authored<&DailyQuestsTimerUI::label>();
    d.Injected(&DailyQuestsTimerUI::time);
}

} // namespace Game::UI
