/*
 * A marker without fields, so there is only its base to describe.
 */
#include "Game/UI/Rewards/RewardUIEffectsCanvas.h"

namespace Game::UI {

void RewardUIEffectsCanvas::Describe(Engine::Description<RewardUIEffectsCanvas>& d) {
    d.Bases<Component>();
}

} // namespace Game::UI
