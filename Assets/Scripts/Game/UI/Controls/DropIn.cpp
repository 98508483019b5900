/*
 * Runs a one-off scale animation on a component that is enabled only while it plays: Begin resets
 * the time and enables it, and OnFrame disables it once the full time has passed.
 */
#include "Game/UI/Controls/DropIn.h"

#include "engine/canvas/Canvas.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/scene/Easing.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Game::UI {

using namespace Engine;

void DropIn::ShowWhile(Korvane::Helpers::IReadOnlyReactive<bool>& condition, Component& owner, SceneObject& button) {
    button.SetActive(condition.Value());
    condition.OnChanged.AddListener(&owner, [&button](bool isThere) {
        button.SetActive(isThere);
        if (auto* const drop = button.Get<DropIn>(); drop && isThere)
            drop->Begin();
    });
}

void DropIn::OnCreate() {
    rest = place->anchoredPosition;
    SetEnabled(false);
}

void DropIn::Begin() {
    passed = 0;
    SetEnabled(true);
}

void DropIn::OnFrame() {
    passed += FrameLoop::Current().Delta(Clock::Unscaled);
    const float share = float(std::min(1.0, passed / seconds));
    const float size = Mix(from, 1.0f, Evaluate(Ease::OutBounce, share));
    place->Object().SetLocalScale({size, size, 1});
    // Scaling happens about the pivot, so this shift keeps the centre still: with the pivot at the
    // bottom, a height of 100 and a size of 2.4, the centre would rise by 70 and is moved down by
    // 70.
    place->anchoredPosition = rest + (place->pivot - Vector2{0.5f, 0.5f}) * place->Size() * (size - 1);
    stars->SetActive(share < 1);
    SetEnabled(share < 1);
}

void DropIn::Describe(Description<DropIn>& d) {
    d.Bases<Component>();
    d.Authored<&DropIn::place, &DropIn::stars, &DropIn::from, &DropIn::seconds>();
}

} // namespace Game::UI
