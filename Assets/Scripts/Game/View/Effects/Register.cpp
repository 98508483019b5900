#include "Game/View/Effects/ClipSounds.h"
#include "Game/View/Effects/InteractableSound.h"
#include "Game/View/Effects/OffsetAnimatorState.h"
#include "Game/View/Effects/ParticleSystem.h"
#include "Game/View/Effects/ScaleTween.h"
#include "Game/View/Effects/SteadyTurn.h"
#include "Game/View/Effects/StyleView.h"
#include "engine/scene/Operations.h"

namespace Game::View {

using Engine::Class;
using Engine::Operations;

void RegisterEffects() {
    Class::Register<ScaleTween, ClipSounds, InteractableSound, ParticleSystem, OffsetAnimatorState, SteadyTurn,
                    StyleView>();
    Operations::Register("Play", &ScaleTween::Play);
}

} // namespace Game::View
