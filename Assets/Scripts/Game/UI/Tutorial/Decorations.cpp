#include "Game/UI/Tutorial/Decorations.h"

#include "Game/UI/Decorations/DecorationsModal.h"
#include "Game/UI/Tutorial/Undisturbed.h"

namespace Game::UI::Tutorial {

Engine::Task<> Decorations::ExecuteAsync() {
    const Undisturbed undisturbed(*bankUI, *gift);
    co_await IntroduceAsync<DecorationsModal>(hudDecorationsButtonPath);
}

void Decorations::Describe(Engine::Description<Decorations>& d) {
    d.Bases<ModuleScenario>();
    d.Authored<&Decorations::hudDecorationsButtonPath>();
}

} // namespace Game::UI::Tutorial
