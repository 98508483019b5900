// Counts down to the doctor's round on the timer on the same object. It stays hidden where no doctor comes.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class DateTime;
}
namespace Game::Controller {
class ScheduleController;
}
namespace Game::View {
class FatalUnitsRemovalView;
class LocationView;
} // namespace Game::View

namespace Game::UI {

class SlideTimerUI;

class FatalUnitsRemovalUI final : public Engine::Component {
public:
    void SetCurrentTime(Engine::DateTime time);

    static void Describe(Engine::Description<FatalUnitsRemovalUI>& d);

protected:
    void OnStart() override;

private:
    Controller::ScheduleController* schedule = nullptr; // injected
    View::LocationView* location = nullptr;             // injected
    Engine::Ref<View::FatalUnitsRemovalView> removalView;
    Engine::Ref<SlideTimerUI> timer;
};

} // namespace Game::UI
