#include "Game/UI/Events/RealEventView.h"

#include "Core/Analytics/IAnalyticsController.h"
#include "Core/Time/AbsenceState.h"
#include "Game/Controller/Events/RealEventsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

using namespace Engine;
using Controller::LocationController;
using Korvane::Localization::Localizator::Get;

void RealEventView::OnStart() {
    travelButton->OnClick.AddListener(this, &RealEventView::Travel);
    if (const Data::RealEventInfo* const info = events->TryGet(data.id))
        icon->SetName(info->Icon());
    title->SetID(IsAtEvent() ? returnKey : data.id->ToLocalizationId());
    realEvents->OnEventStart.AddListener(this, &RealEventView::UpdateState);
    UpdateState();
    data.schedule->StartTime.OnChanged.AddListener(this, &RealEventView::UpdateTime);
    data.schedule->EndTime.OnChanged.AddListener(this, &RealEventView::UpdateTime);
    const auto tell = [this] {
        UpdateTime(data.schedule->IsAvailable() ? data.schedule->EndTime : data.schedule->StartTime);
    };
    Korvane::Localization::Localizator::OnLanguageChanged().AddListener(this, tell);
    tell();
}

bool RealEventView::IsAtEvent() const {
    return !location->Info().isListed;
}

void RealEventView::UpdateState() {
    const bool isOn = data.schedule->IsAvailable();
    Korvane::Helpers::Show(badge, !IsAtEvent() && isOn && !data.mechanic->IsEnabled());
    Apply(IsAtEvent() ? launchEventStyle : isOn ? activeEventStyle : announcementEventStyle);
}

void RealEventView::Apply(EventViewStyle& style) {
    style.OnApply();
    if (auto* const text = title->Object().Get<Text>())
        text->SetColor(style.titleColor);
    timer->SetColor(style.timerColor);
    background->SetColor(style.uiElementsColor);
}

// The two largest parts of it: "2d 14h".
static std::string Compose(TimeSpan time) {
    const auto part = [](int amount, const char* unit) { return std::to_string(amount) + Get(unit); };
    if (time.Days() > 0)
        return part(time.Days(), "days") + " " + part(time.Hours(), "hours");
    if (time.Hours() > 0)
        return part(time.Hours(), "hours") + " " + part(time.Minutes(), "minutes");
    return part(time.Minutes(), "minutes") + " " + part(time.Seconds(), "seconds");
}

void RealEventView::UpdateTime(TimeSpan timeLeft) {
    if (!timer || !timer->IsActive())
        return;
    const std::string time = Compose(timeLeft);
    const std::string& key = data.schedule->IsAvailable() ? endEventInKey : startEventInKey;
    timer->SetText(IsAtEvent() ? time : Format(Get(key), time));
}

void RealEventView::Travel() {
    if (IsAtEvent()) {
        ReturnToBaseLocation();
        return;
    }
    if (!data.schedule->IsAvailable())
        return;
    if (!data.mechanic->IsEnabled()) {
        data.mechanic->Enabled();
        analytics->LogEvent("event_stage_complete", {{"stage", 0}});
    }
    data.mechanic->Activated();
}

// The one where the player was last.
void RealEventView::ReturnToBaseLocation() {
    std::vector<LocationController*> homes = locations->OwnedLocations();
    std::erase_if(homes, [](const LocationController* each) { return !each->Info().isListed; });
    const auto lastSeen = [](const LocationController* each) { return each->Slot().Absence().checkTime.Value(); };
    if (const auto last = std::ranges::max_element(homes, {}, lastSeen); last != homes.end())
        locations->TrySetLocation((*last)->Id());
}

void RealEventView::EventViewStyle::Describe(Description<EventViewStyle>& d) {
    d.Authored("onApply", &EventViewStyle::OnApply);
    d.Authored<&EventViewStyle::titleColor, &EventViewStyle::timerColor, &EventViewStyle::uiElementsColor>();
}

void RealEventView::Describe(Description<RealEventView>& d) {
    d.Bases<Component>();
    d.Authored<&RealEventView::title, &RealEventView::timer, &RealEventView::icon, &RealEventView::background,
               &RealEventView::travelButton, &RealEventView::badge, &RealEventView::announcementEventStyle,
               &RealEventView::activeEventStyle, &RealEventView::launchEventStyle, &RealEventView::startEventInKey,
               &RealEventView::endEventInKey, &RealEventView::returnKey>();
    d.Injected(&RealEventView::events, &RealEventView::location, &RealEventView::locations, &RealEventView::realEvents,
               &RealEventView::analytics);
}

} // namespace Game::UI
