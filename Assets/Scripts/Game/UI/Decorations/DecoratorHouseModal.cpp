#include "Game/UI/Decorations/DecoratorHouseModal.h"

#include "Game/UI/Decorations/DecorationsModal.h"

namespace Game::UI {

void DecoratorHouseModal::Describe(Engine::Description<DecoratorHouseModal>& d) {
    d.Bases<Component>();
    d.Authored("researchButton", &DecoratorHouseModal::button);
    d.Authored("panel", &DecoratorHouseModal::panel);
    d.Injected(&DecoratorHouseModal::modalController);
}

} // namespace Game::UI
