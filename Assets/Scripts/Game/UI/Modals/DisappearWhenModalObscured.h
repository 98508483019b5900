// Fades parts of a window away while another window covers it, but not while somebody only speaks about it.
#pragma once

#include "engine/scene/References.h"

#include <vector>

namespace Core {
class ModalsController;
}
namespace Engine {
class CanvasGroup;
class Graphic;
} // namespace Engine
namespace Game::Data {
class StyleInfo;
}

namespace Game::UI {

class DisappearWhenModalObscured : public Engine::Component {
public:
    void SetObscured(bool obscured);

    static void Describe(Engine::Description<DisappearWhenModalObscured>& d);

protected:
    void OnCreate() override;

private:
    std::vector<Engine::Ref<Engine::Graphic>> graphicsToFade;
    std::vector<Engine::Ref<Engine::CanvasGroup>> groupsToFade;
    // Injected.
    const Data::StyleInfo* styleInfo = nullptr;
    const Core::ModalsController* modals = nullptr;
};

} // namespace Game::UI
