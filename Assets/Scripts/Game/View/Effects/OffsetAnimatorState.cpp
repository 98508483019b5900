#include "Game/View/Effects/OffsetAnimatorState.h"

#include "engine/runtime/Random.h"
#include "engine/scene/Animator.h"

namespace Game::View {

void OffsetAnimatorState::OnStart() {
    if (auto* const animator = Object().Get<Engine::Animator>())
        animator->Set("Offset", minOffset + Engine::Random::Value() * (maxOffset - minOffset));
}

void OffsetAnimatorState::Describe(Engine::Description<OffsetAnimatorState>& d) {
    d.Bases<Component>();
    d.Authored<&OffsetAnimatorState::minOffset, &OffsetAnimatorState::maxOffset>();
}

} // namespace Game::View
