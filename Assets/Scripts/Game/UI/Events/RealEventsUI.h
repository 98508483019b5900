// The events of the calendar on the HUD: a card for each one that is on, or is about to begin.
#pragma once

#include "engine/runtime/DateTime.h"
#include "engine/runtime/Task.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

#include <map>

namespace Core {
class ModalsController;
class TimeController;
} // namespace Core
namespace Game::Controller {
class LocationController;
class RealEventsController;
} // namespace Game::Controller
namespace Game::Data {
class RealEventId;
}

namespace Game::UI {

class BankUI;
class Stage;

class RealEventsUI final : public Engine::Component {
public:
    // How long before it begins an event is announced.
    Engine::TimeSpan EventAnnouncementTimer() const {
        return Engine::TimeSpan::FromSeconds(double(eventAnnouncementTimer));
    }

    // "viewEvent": has a RealEventView; "eventAnnouncementTimer": in seconds.
    static void Describe(Engine::Description<RealEventsUI>& d);

protected:
    void OnStart() override;

private:
    void Begin();
    void UpdateView(Data::RealEventId* id);
    void Finish(Data::RealEventId* id);
    // Whoever is at an event that is over has to go home. Who is elsewhere and got something for it has to know.
    void CheckHome();
    Engine::Task<> SayGoodbyeAsync(Engine::CancellationToken) const;

    Engine::Ref<Engine::SceneObject> placeEventView;
    Engine::Template viewEvent;
    uint32_t eventAnnouncementTimer = 3 * 24 * 60 * 60;
    // Injected.
    Core::TimeController* time = nullptr;
    Controller::RealEventsController* realEvents = nullptr;
    Controller::LocationController* location = nullptr;
    Engine::Scope* container = nullptr;
    Core::ModalsController* modals = nullptr;
    Engine::Ref<BankUI> bankUI;
    Stage* stage = nullptr;

    std::map<Data::RealEventId*, Engine::Ref<Engine::SceneObject>> eventViews;
    Engine::CancellationSource speaking{Lifetime()};
};

} // namespace Game::UI
