// The music of a location: one piece by day and, if it has one, another in the evening and at night.
//
//     "LocationMusic": {"day": "Sounds/MusicDay", "evening": "Sounds/MusicEvening"}
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/Component.h"

namespace Core {
class AudioController;
}
namespace Engine {
class Sound;
}
namespace Game::Controller {
class ScheduleController;
}

namespace Game::View {

class LocationMusic final : public Engine::Component {
public:
    // Besides the pieces: "eveningBegins" and "eveningEnds", hours of the location's clock.
    static void Describe(Engine::Description<LocationMusic>& d);

protected:
    void OnStart() override { Follow().Forget(); }

private:
    Engine::Task<> Follow();

    Engine::Sound* day = nullptr;
    Engine::Sound* evening = nullptr;
    float eveningBegins = 18, eveningEnds = 6;
    Core::AudioController* audio = nullptr;             // injected
    Controller::ScheduleController* schedule = nullptr; // injected
};

} // namespace Game::View
