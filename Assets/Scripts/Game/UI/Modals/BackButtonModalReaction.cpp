#include "Game/UI/Modals/BackButtonModalReaction.h"

#include "Core/Input/InputController.h"
#include "Core/Modals/ModalsController.h"
#include "Game/UI/Modals/QuitModal.h"

namespace Game::UI {

void BackButtonModalReaction::OnStart() {
    input->OnBack.AddListener(this, [this] { reactions(); });
}

bool BackButtonModalReaction::IsOnTop() const {
    const Core::CanvasModal* const top = modals->StackTop();
    return top && &top->Object() == &Object();
}

void BackButtonModalReaction::Hide() {
    if (IsOnTop())
        modals->StackTop()->Hide();
}

void BackButtonModalReaction::ShowQuit() {
    if (IsOnTop())
        modals->Show<QuitModal>();
}

void BackButtonModalReaction::Describe(Engine::Description<BackButtonModalReaction>& d) {
    d.Bases<Component>();
    d.Authored<&BackButtonModalReaction::reactions>();
    d.Injected(&BackButtonModalReaction::input, &BackButtonModalReaction::modals);
}

} // namespace Game::UI
