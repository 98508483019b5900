/*
 * Plays a scale and an alpha tween from the beginning at each enabling. Both are owned by the
 * component, which lets the next enabling stop them together.
 */
#include "Game/UI/Rewards/Burst.h"

#include "engine/canvas/Canvas.h"
#include "engine/scene/Tween.h"

namespace Game::UI {

using namespace Engine;

void Burst::OnEnable() {
    CanvasGroup& group = Object().GetOrAdd<CanvasGroup>();
    // Tweens left from an earlier run would otherwise write over the values set below.
    Tween::KillAll(this);
    Object().SetLocalScale({from, from, 1});
    group.alpha = 1;
    Tween::Scale(Object(), {to, to, 1}, duration).SetOwner(this);
    Tween::To(&group, &CanvasGroup::alpha, 0, duration).SetEase(Ease::InQuad).SetOwner(this);
}

void Burst::Describe(Description<Burst>& d) {
    d.Bases<Component>();
    d.Authored<&Burst::from, &Burst::to, &Burst::duration>();
}

} // namespace Game::UI
