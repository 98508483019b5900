// Marks the HUD among the open windows. It is always the lowest one.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class CanvasGroup;
}

namespace Game::UI {

class HUDModal final : public Engine::Component {
public:
    // "counters": what stands above all windows. Its buttons count only while none is open.
    static void Describe(Engine::Description<HUDModal>& d);

protected:
    void OnCreate() override;

private:
    Engine::Ref<Engine::CanvasGroup> counters;
};

} // namespace Game::UI
