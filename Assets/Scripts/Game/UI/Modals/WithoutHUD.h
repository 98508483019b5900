// Takes the HUD, and the signs that stand over the place, away while its window is open.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class ModalsController;
}
namespace Game::Data {
class StyleInfo;
}

namespace Game::UI {

class WithoutHUD : public Engine::Component {
public:
    static void Describe(Engine::Description<WithoutHUD>& d);

protected:
    void OnStart() override;
    void OnDestroy() override;

    Core::ModalsController* modals = nullptr; // injected

private:
    const Data::StyleInfo* styleInfo = nullptr; // injected
    Engine::Ref<Engine::SceneObject> hudModal;
};

} // namespace Game::UI
