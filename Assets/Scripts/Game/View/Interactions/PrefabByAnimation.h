// Shows things while certain clips play: a pan while the cook stirs, Zzz while somebody sleeps. Each is made when it is
// first needed and comes and goes with a little bounce.
//
//     "PrefabByAnimation": {"prefabs": [{"prefab": "Props/Zzz", "place": "Head", "clips": ["sleep"]}]}
#pragma once

#include "engine/scene/AnimationClip.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

#include <map>

namespace Game::View {

class AnimatorControllerBase;
class IAnimationResolver;

class PrefabByAnimation : public Engine::Component {
public:
    // "exclusives": groups of templates, [{"sames": [...]}]. An action whose own clip shows one of a group never shows
    // those that stand before it there.
    static void Describe(Engine::Description<PrefabByAnimation>& d);

protected:
    struct PrefabInfo {
        Engine::Template prefab;
        Engine::Ref<Engine::SceneObject> place;
        std::vector<Engine::AnimationClip*> clips;
        // Seconds until it comes: who goes to bed first has to lie down.
        float delay = 0;

        void Use();
        void Release();
        static void Describe(Engine::Description<PrefabInfo>& d);

    private:
        void UpdateVisibility();

        Engine::Ref<Engine::SceneObject> instance;
        Engine::Tween running;
        int useCount = 0;
    };
    using Prefabs = std::vector<std::shared_ptr<PrefabInfo>>;

    void OnCreate() override;
    // Those that the clip shows.
    Prefabs GetPrefabs(const Engine::AnimationClip* clip) const;
    // Those of the clip take the place of those that were shown.
    static void Show(Prefabs& shown, Prefabs next);

private:
    struct ExclusivePrefabs {
        std::vector<Engine::Template> sames;
        static void Describe(Engine::Description<ExclusivePrefabs>& d);
    };

    void SetActionPrefab(Engine::AnimationClip* clip, const IAnimationResolver*);
    // Its rank in its group; none when nothing excludes it.
    std::optional<int> PriorityOf(const PrefabInfo& prefab) const;

    Prefabs prefabs;
    std::vector<ExclusivePrefabs> exclusives;
    AnimatorControllerBase* animator = nullptr;
    Prefabs actionPrefabs;
};

} // namespace Game::View
