#include "Game/UI/Rewards/Burst.h"

#include "engine/canvas/Canvas.h"
#include "engine/scene/Tween.h"

namespace Game::UI {

using namespace Engine;

void Burst::OnCreate() {
    Object().SetLocalScale({from, from, 1});
    Tween::Scale(Object(), {to, to, 1}, duration);
    Tween::To(&Object().GetOrAdd<CanvasGroup>(), &CanvasGroup::alpha, 0, duration).SetEase(Ease::InQuad);
}

void Burst::Describe(Description<Burst>& d) {
    d.Bases<Component>();
    d.Authored("from", &Burst::from);
    d.Authored("to", &Burst::to);
    d.Authored("duration", &Burst::duration);
}

} // namespace Game::UI
