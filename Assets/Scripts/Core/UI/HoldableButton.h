// Clicks the button on the same object again and again while it is held.
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/References.h"

namespace Engine {
class Button;
}

namespace Core {

class HoldableButton : public Engine::Component {
public:
    void StartClicks();
    void StopClicks();

    static void Describe(Engine::Description<HoldableButton>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Engine::Task<> Click(Engine::CancellationToken);

    float delay = 0.35f, period = 0.125f; // seconds of real time: until the first click, then from one to the next
    Engine::Ref<Engine::Button> button;
    Engine::CancellationSource clicks{Lifetime()};
};

} // namespace Core
