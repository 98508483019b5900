// Hides some objects whenever it is switched on, and shows them again a little later.
#pragma once

#include "engine/scene/References.h"

namespace Korvane::Services {

class DelayShow final : public Engine::Component {
public:
    float Seconds() const { return delay; }

    static void Describe(Engine::Description<DelayShow>& d);

protected:
    void OnEnable() override;

private:
    Engine::Task<> Show(Engine::CancellationToken);

    std::vector<Engine::Ref<Engine::SceneObject>> delayShown;
    float delay = 0; // of real time
    Engine::CancellationSource waiting{Lifetime()};
};

} // namespace Korvane::Services
