#include "Game/View/Interactions/AnimatorStateTemporalObjectsActivator.h"

#include "engine/runtime/FrameLoop.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"

namespace Game::View {

static void Deactivate(const Engine::SceneObject& object) {
    for (Engine::SceneObject* const child : object.Children())
        if (object.tag == "ObjectPivot")
            child->SetActive(false);
        else
            Deactivate(*child);
}

void AnimatorStateTemporalObjectsActivator::OnCreate() {
    if (auto* const animator = Object().Get<Engine::Animator>())
        animator->OnState.AddListener(this, [this](const std::string& name, bool isEntered) {
            if (name == state && isEntered == onEnter)
                DeactivateAsync().Forget();
        });
}

// Twice, because others may still put something there in the same frame.
Engine::Task<> AnimatorStateTemporalObjectsActivator::DeactivateAsync() {
    co_await Engine::Next(Engine::Phase::Late);
    Deactivate(Object());
    co_await Engine::NextFrame(Engine::Phase::Late);
    Deactivate(Object());
}

void AnimatorStateTemporalObjectsActivator::Describe(Engine::Description<AnimatorStateTemporalObjectsActivator>& d) {
    d.Bases<Component>();
    d.Authored<&AnimatorStateTemporalObjectsActivator::state, &AnimatorStateTemporalObjectsActivator::onEnter>();
}

} // namespace Game::View
