// Marks the canvas on which rewards fly.
#pragma once

#include "engine/scene/Component.h"

namespace Game::UI {

class RewardUIEffectsCanvas : public Engine::Component {
public:
    static void Describe(Engine::Description<RewardUIEffectsCanvas>& d);
};

} // namespace Game::UI
