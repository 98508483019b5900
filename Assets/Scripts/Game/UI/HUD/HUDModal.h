// Marks the HUD among the open windows. It is always the lowest one.
#pragma once

#include "engine/scene/References.h"

#include <vector>

namespace Core {
class ModalsController;
}
namespace Engine {
class CanvasGroup;
}
namespace Game::Data {
class StyleInfo;
}

namespace Game::UI {

class HUDModal final : public Engine::Component {
public:
    // "counters": what stands above all windows. Its buttons count only while none is open.
    // "background": what fades while a window is open. It stays under what lessons lay over the screen, as they point
    // at it.
    static void Describe(Engine::Description<HUDModal>& d);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void FadeBackground();

    Engine::Ref<Engine::CanvasGroup> counters;
    std::vector<Engine::Ref<Engine::CanvasGroup>> background;
    bool isBackgroundSeen = true;
    // Injected.
    Core::ModalsController* modals = nullptr;
    const Data::StyleInfo* styleInfo = nullptr;
};

} // namespace Game::UI
