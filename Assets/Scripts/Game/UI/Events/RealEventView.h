// One event on the HUD: what it is, how long it takes to begin or to end, and the way there. At the event itself it is
// the way back.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/Operations.h"
#include "engine/scene/References.h"

namespace Core {
class IAnalyticsController;
}
namespace Engine {
class Button;
class Graphic;
class Icon;
class Text;
class TimeSpan;
} // namespace Engine
namespace Game::Controller {
class IMechanicController;
class IScheduleController;
class LocationController;
class LocationsController;
class RealEventsController;
} // namespace Game::Controller
namespace Game::Data {
class RealEventId;
class RealEventsInfo;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

struct EventInfo {
    Data::RealEventId* id = nullptr;
    Controller::IScheduleController* schedule = nullptr;
    Controller::IMechanicController* mechanic = nullptr;
};

class RealEventView final : public Engine::Component {
public:
    struct EventViewStyle {
        Engine::BoundEvent<> OnApply;
        Engine::Color titleColor{1, 1, 1, 1}, timerColor{1, 1, 1, 1}, uiElementsColor{1, 1, 1, 1};

        static void Describe(Engine::Description<EventViewStyle>& d);
    };
    // To be called before it starts.
    void Follow(const EventInfo& event) { data = event; }

    // A style each for an event that is announced, that is on, and for the way back; "badge": somebody has never been
    // there.
    static void Describe(Engine::Description<RealEventView>& d);

protected:
    void OnStart() override;

private:
    bool IsAtEvent() const;
    void UpdateState();
    void Apply(EventViewStyle& style);
    void UpdateTime(Engine::TimeSpan timeLeft);
    void Travel();
    void ReturnToBaseLocation();

    Engine::Ref<Korvane::Localization::LocalizeText> title;
    Engine::Ref<Engine::Text> timer;
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Graphic> background;
    Engine::Ref<Engine::Button> travelButton;
    Engine::Ref<Engine::SceneObject> badge;
    EventViewStyle announcementEventStyle, activeEventStyle, launchEventStyle;
    std::string startEventInKey = "start_in", endEventInKey = "start_end", returnKey = "return";
    EventInfo data;
    // Injected.
    const Data::RealEventsInfo* events = nullptr;
    Controller::LocationController* location = nullptr;
    Controller::LocationsController* locations = nullptr;
    Controller::RealEventsController* realEvents = nullptr;
    Core::IAnalyticsController* analytics = nullptr;
};

} // namespace Game::UI
