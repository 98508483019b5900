#include "Game/View/Interactions/ActionPath.h"
#include "Game/View/Interactions/ActorFilters.h"
#include "Game/View/Interactions/AnimationResolvers.h"
#include "Game/View/Interactions/AnimatorStateTemporalObjectsActivator.h"
#include "Game/View/Interactions/InteractablePlace.h"
#include "Game/View/Interactions/Moveable.h"
#include "Game/View/Interactions/PrefabByAnimation.h"
#include "Game/View/Interactions/QueueView.h"
#include "Game/View/Interactions/UsageCounter.h"

namespace Game::View {

using Engine::Class;

void RegisterInteractions() {
    Class::Register<ActionPath, InteractablePlace, Moveable, QueueView, UsageCounter, PlaceActionInfo,
                    MoveableActionInfo, ActorNot, ActorAnd, ActorOr, UnitFromGroup, UnitWithId, IntentFilter,
                    CollapsedFilter, SelfFilter, ActiveResolver, ProgressingResolver, AnimationResolver,
                    ActiveAnimationResolver, ProgressingAnimationResolver, ProgressingThanActiveAnimationResolver,
                    PriorityResolver, RandomAnimationResolver, PrefabByAnimation,
                    AnimatorStateTemporalObjectsActivator>();
}

} // namespace Game::View
