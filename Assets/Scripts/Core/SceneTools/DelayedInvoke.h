// Raises its event once, a while after its start, and goes.
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Operations.h"

namespace Core {

class DelayedInvoke final : public Engine::Component {
public:
    static void Describe(Engine::Description<DelayedInvoke>& d);

protected:
    void OnStart() override { InvokeLater().Forget(); }

private:
    Engine::Task<> InvokeLater();

    float delay = 1;           // seconds
    bool useTimeScale = false; // of the game's time, not of real time
    Engine::BoundEvent<> invoke;
};

} // namespace Core
