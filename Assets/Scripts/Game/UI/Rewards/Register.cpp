/*
 * Registers the component classes of the rewards with the engine in one call, so a new component
 * of this group has to join the list.
 */
#include "Game/UI/Rewards/Burst.h"
#include "Game/UI/Rewards/Festive.h"
#include "Game/UI/Rewards/RewardTextView.h"
#include "Game/UI/Rewards/RewardUIEffects.h"
#include "Game/UI/Rewards/RewardUIEffectsCanvas.h"

namespace Game::UI {

using Engine::Class;

void RegisterRewards() {
    Class::Register<Turning, Confetti, Arriving, CountingUp, RewardUIEffects, RewardUIEffectsCanvas, RewardTextView,
                    Burst>();
}

} // namespace Game::UI
