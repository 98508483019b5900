// Fades its canvas group away while a window is open; nobody presses what he doesn't see. It stays under what lessons
// lay over the screen, as they point at it.
#pragma once

#include "engine/scene/Component.h"

namespace Core {
class ModalsController;
}
namespace Game::Data {
class StyleInfo;
}

namespace Game::UI {

class MakesWayForWindows final : public Engine::Component {
public:
    static void Describe(Engine::Description<MakesWayForWindows>& d);

protected:
    void OnStart() override;

private:
    void Fade();

    bool isSeen = true;
    // Injected.
    Core::ModalsController* modals = nullptr;
    const Data::StyleInfo* styleInfo = nullptr;
};

} // namespace Game::UI
