// The window of the muster yard, from which the one of the muster opens.
#pragma once

#include "Game/UI/Modals/ModuleWindow.h"

namespace Game::UI {

class MusterModal;

class RoyalMusterModal final : public ModuleWindow<MusterModal> {
public:
    static void Describe(Engine::Description<RoyalMusterModal>& d);
};

} // namespace Game::UI
