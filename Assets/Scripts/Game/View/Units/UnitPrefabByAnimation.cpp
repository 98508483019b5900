#include "Game/View/Units/UnitPrefabByAnimation.h"

#include "Game/View/Units/UnitAnimatorController.h"

namespace Game::View {

void UnitPrefabByAnimation::OnCreate() {
    PrefabByAnimation::OnCreate();
    if (auto* const animator = Object().Get<UnitAnimatorController>())
        animator->OnItemAnimationChanged.AddListener(
            this, [this](Engine::AnimationClip* clip) { Show(itemPrefabs, GetPrefabs(clip)); });
}

void UnitPrefabByAnimation::Describe(Engine::Description<UnitPrefabByAnimation>& d) {
    d.Bases<PrefabByAnimation>();
}

} // namespace Game::View
