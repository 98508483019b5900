// A window that is opened from the one of a module, which makes room for it meanwhile.
#pragma once

#include "Core/Modals/CanvasModal.h"
#include "Core/Modals/ModalsController.h"
#include "engine/canvas/Selectable.h"
#include "engine/scene/References.h"

namespace Game::UI {

template <class TWindow>
class ModuleWindow : public Engine::Component {
public:
    void OpenModal() {
        const auto* const window = modalController->Show<TWindow>();
        if (!window)
            return;
        window->Object().template Get<Core::CanvasModal>()->OnHidden.AddListener(this, &ModuleWindow::HideModal);
        panel->SetActive(false);
    }
    void HideModal() { panel->SetActive(true); }

protected:
    void OnStart() override { button->OnClick.AddListener(this, &ModuleWindow::OpenModal); }

    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::SceneObject> panel; // hidden as long as that window is open
    Core::ModalsController* modalController = nullptr;
};

} // namespace Game::UI
