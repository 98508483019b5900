#include "Game/View/Interactions/PrefabByAnimation.h"

#include "Game/View/Interactions/AnimatorControllerBase.h"
#include "packages/helpers/Utils/Const.h"

#include <algorithm>

namespace Game::View {

using Engine::AnimationClip;

void PrefabByAnimation::OnCreate() {
    animator = Object().Get<AnimatorControllerBase>();
    if (animator && !prefabs.empty())
        animator->OnActionAnimationChanged.AddListener(this, &PrefabByAnimation::SetActionPrefab);
}

auto PrefabByAnimation::GetPrefabs(const AnimationClip* clip) const -> Prefabs {
    Prefabs found;
    for (const auto& prefab : prefabs)
        if (clip && prefab->prefab && std::ranges::count(prefab->clips, clip))
            found.push_back(prefab);
    return found;
}

void PrefabByAnimation::Show(Prefabs& shown, Prefabs next) {
    for (const auto& prefab : std::exchange(shown, std::move(next)))
        prefab->Release();
    for (const auto& prefab : shown)
        prefab->Use();
}

void PrefabByAnimation::SetActionPrefab(AnimationClip* clip, const IAnimationResolver*) {
    const IAction* const action = animator->LastAction();
    std::optional<int> main;
    for (const auto& prefab : GetPrefabs(action ? action->Info().actorAnimation : nullptr))
        if (!main)
            main = PriorityOf(*prefab);
    Prefabs next = GetPrefabs(clip);
    std::erase_if(next, [&](const auto& prefab) {
        const auto priority = PriorityOf(*prefab);
        return priority && main && *priority < *main;
    });
    Show(actionPrefabs, std::move(next));
}

std::optional<int> PrefabByAnimation::PriorityOf(const PrefabInfo& prefab) const {
    for (const ExclusivePrefabs& group : exclusives)
        if (const auto found = std::ranges::find(group.sames, prefab.prefab); found != group.sames.end())
            return int(found - group.sames.begin());
    return std::nullopt;
}

void PrefabByAnimation::PrefabInfo::Use() {
    useCount++;
    UpdateVisibility();
}

void PrefabByAnimation::PrefabInfo::Release() {
    useCount = std::max(useCount - 1, 0);
    UpdateVisibility();
}

void PrefabByAnimation::PrefabInfo::UpdateVisibility() {
    constexpr float Seconds = Korvane::Helpers::Const::GoldenInvSq;
    const bool isShown = useCount > 0;
    if (!instance) {
        if (!isShown || !place)
            return;
        instance = &prefab.Make(*place);
        instance->SetLocalScale({});
    }
    running.Kill();
    if (isShown)
        instance->SetActive(true);
    running = Engine::Tween::Scale(*instance, isShown ? Engine::Vector3{1, 1, 1} : Engine::Vector3(), Seconds)
                  .SetDelay(isShown ? delay : 0)
                  .SetEase(isShown ? Engine::Ease::OutBack : Engine::Ease::InBack);
    if (!isShown)
        running.OnComplete(instance.Get(), [object = instance] { object->SetActive(false); });
}

void PrefabByAnimation::PrefabInfo::Describe(Engine::Description<PrefabInfo>& d) {
    d.Authored<&PrefabInfo::prefab, &PrefabInfo::place, &PrefabInfo::clips, &PrefabInfo::delay>();
}

void PrefabByAnimation::ExclusivePrefabs::Describe(Engine::Description<ExclusivePrefabs>& d) {
    d.Authored<&ExclusivePrefabs::sames>();
}

void PrefabByAnimation::Describe(Engine::Description<PrefabByAnimation>& d) {
    d.Bases<Component>();
    d.Authored<&PrefabByAnimation::prefabs, &PrefabByAnimation::exclusives>();
}

} // namespace Game::View
