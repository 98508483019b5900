// The window of the module where decorations come from, from which theirs opens.
#pragma once

#include "Game/UI/Modals/ModuleWindow.h"

namespace Game::UI {

class DecorationsModal;

class DecoratorHouseModal final : public ModuleWindow<DecorationsModal> {
public:
    static void Describe(Engine::Description<DecoratorHouseModal>& d);
};

} // namespace Game::UI
