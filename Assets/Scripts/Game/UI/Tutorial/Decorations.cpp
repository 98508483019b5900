#include "Game/UI/Tutorial/Decorations.h"

#include "Game/Controller/Decorations/DecorationsController.h"
#include "Game/Controller/Modules/ModuleDecoratorController.h"
#include "Game/Data/Decorations/DecorationsRecord.h"
#include "Game/UI/Decorations/DecorationsModal.h"
#include "Game/UI/Tutorial/Undisturbed.h"

#include <algorithm>

namespace Game::UI::Tutorial {

// Whoever has decorated something has found out by himself.
bool Decorations::HasDecorated() const {
    return std::ranges::any_of(decorations->Slot().Decorators(), [](const auto& each) {
        return each.second->Value() != Controller::ModuleDecoratorController::DefaultDecor;
    });
}

Engine::Task<> Decorations::ExecuteAsync() {
    if (HasDecorated())
        co_return;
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
    d.Injected(&Decorations::decorations);
}

} // namespace Game::UI::Tutorial
