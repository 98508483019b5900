#include "Game/UI/Modals/QuitModal.h"

#include "engine/canvas/Selectable.h"
#include "engine/device/Device.h"
#include "engine/runtime/Program.h"

namespace Game::UI {

void QuitModal::OnStart() {
    quitButton->OnClick.AddListener(this, &QuitModal::Quit);
}

void QuitModal::Quit() {
    Engine::Program::Part<Engine::Device>().Quit();
}

void QuitModal::Describe(Engine::Description<QuitModal>& d) {
    d.Bases<Component>();
    d.Authored<&QuitModal::quitButton>();
}

} // namespace Game::UI
