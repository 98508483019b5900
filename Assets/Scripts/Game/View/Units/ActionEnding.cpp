#include "Game/View/Units/ActionEnding.h"

#include "Core/Reactive/TemporalValue.h"
#include "Game/View/Units/UnitAnimatorController.h"
#include "Game/View/Units/UnitView.h"
#include "engine/navigation/NavAgent.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/scene/Animator.h"

#include <numeric>

namespace Game::View {

using Engine::AnimationClip;

void ActionEnding::OnStart() {
    animator = Object().Get<Engine::Animator>();
    controller = Object().Get<UnitAnimatorController>();
    unit = Object().GetInParents<UnitView>();
    if (animator && controller && unit)
        controller->OnActionAnimationChanged.AddListener(
            this, [this](AnimationClip* clip, const IAnimationResolver*) { Remember(clip); });
}

// Between two turns at the same thing there is no clip for a moment.
void ActionEnding::Remember(AnimationClip* clip) {
    if (!clip)
        return;
    playing.Cancel();
    const auto found = std::ranges::find_if(
        endings, [clip](const Ending& ending) { return std::ranges::count(ending.after, clip) > 0; });
    due = found == endings.end() ? nullptr : &*found;
    action = controller->LastAction();
}

void ActionEnding::OnFrame() {
    if (due && controller->LastAction() != action)
        Play(*std::exchange(due, nullptr), playing.Restart()).Forget();
}

Engine::Task<> ActionEnding::Play(const Ending& ending, Engine::CancellationToken token) {
    unit->Agent().Pause(std::accumulate(ending.clips.begin(), ending.clips.end(), 0.0f,
                                        [](float sum, const AnimationClip* clip) { return sum + clip->Length(); }));
    for (const AnimationClip* const clip : ending.clips) {
        const auto set = [&](float value) { animator->Set(clip->Name(), value); };
        const Core::TemporalValue<float> shown(0, set, 1);
        if (clip == ending.clips.back())
            co_await StepDown(clip->Length(), token);
        else
            co_await Engine::Delay(clip->Length());
    }
}

Engine::Task<> ActionEnding::StepDown(float seconds, Engine::CancellationToken) {
    constexpr float JumpsAt = 0.25f, LandsAt = 0.75f;
    const Engine::Vector3 from = unit->Object().Position(), to = unit->PlaceToStand();
    for (float passed = 0; passed < seconds;) {
        co_await Engine::NextFrame();
        passed += float(Engine::FrameLoop::Current().Delta(Engine::Clock::Scaled));
        const float way = std::clamp((passed / seconds - JumpsAt) / (LandsAt - JumpsAt), 0.0f, 1.0f);
        unit->Object().SetPosition(from + (to - from) * way);
    }
}

void ActionEnding::Ending::Describe(Engine::Description<Ending>& d) {
    d.Authored<&Ending::after, &Ending::clips>();
}

void ActionEnding::Describe(Engine::Description<ActionEnding>& d) {
    d.Bases<Component>();
    d.Authored<&ActionEnding::endings>();
}

} // namespace Game::View
