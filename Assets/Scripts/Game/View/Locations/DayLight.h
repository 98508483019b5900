// Lets the day pass over a location: the light of its scene follows the location's clock.
//
//     "Sunlight": {}, "DayLight": {"day": "Light/City"}
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/scene/Sunlight.h"

namespace Game::Controller {
class ScheduleController;
}

namespace Game::View {

// How the light is at some hours of the day. In between it changes gently, and the last one is followed by the first.
class DayLightInfo final : public Engine::Asset {
public:
    Engine::SceneLight At(float hour) const;

    // "hours": [{"hour": 7, "sun": "FFD9A2", ...}, ...], in their order.
    static void Describe(Engine::Description<DayLightInfo>& d);

private:
    struct Hour : Engine::SceneLight {
        float hour = 0;
        static void Describe(Engine::Description<Hour>& d);
    };
    std::vector<Hour> hours;
};

class DayLight final : public Engine::Component {
public:
    static void Describe(Engine::Description<DayLight>& d);

protected:
    void OnStart() override { Follow().Forget(); }

private:
    Engine::Task<> Follow();

    std::shared_ptr<DayLightInfo> day;
    Controller::ScheduleController* schedule = nullptr; // injected
};

} // namespace Game::View
