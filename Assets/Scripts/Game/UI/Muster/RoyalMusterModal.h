// Opens the window of the muster from the one of its yard, which makes room for it meanwhile.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class ModalsController;
}
namespace Engine {
class Button;
}

namespace Game::UI {

class RoyalMusterModal final : public Engine::Component {
public:
    void OpenModal();
    void HideModal();

    // "musterButton"; "panel": what is hidden as long as the muster's window is open.
    static void Describe(Engine::Description<RoyalMusterModal>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Button> musterButton;
    Engine::Ref<Engine::SceneObject> panel;
    Core::ModalsController* modalController = nullptr; // injected
};

} // namespace Game::UI
