// Marks the HUD among the open windows. It is always the lowest one.
#pragma once

#include "engine/scene/Component.h"

namespace Game::UI {

class HUDModal : public Engine::Component {
public:
    static void Describe(Engine::Description<HUDModal>& d);
};

} // namespace Game::UI
