#include "Game/UI/Tutorial/Decorations.h"

#include "Game/UI/Decorations/DecorationsModal.h"
#include "Game/UI/Tutorial/Undisturbed.h"

namespace Game::UI::Tutorial {

Engine::Task<> Decorations::ExecuteAsync() {
    const Undisturbed undisturbed(*bankUI, *gift);
    co_await IntroduceAsync<DecorationsModal>();
}

// The window shows what is tried on, and gives the camera back when it closes.
void Decorations::CleanUp() {
    if (!FindOpen<DecorationsModal>())
        ModuleScenario::CleanUp();
}

void Decorations::Describe(Engine::Description<Decorations>& d) {
    d.Bases<ModuleScenario>();
    d.Authored<&Decorations::hudDecorationsButtonPath>();
}

} // namespace Game::UI::Tutorial
