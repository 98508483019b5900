#include "Game/UI/Tutorial/Speaker.h"

#include "engine/runtime/FrameLoop.h"
#include "engine/scene/Tween.h"

namespace Game::UI::Tutorial {

using namespace Engine;

void Speaker::SetMood(std::string_view mood) {
    SceneObject* const wanted = faces->Find(mood);
    if (!wanted || wanted->IsSwitchedOn())
        return;
    for (SceneObject* const face : faces->Children())
        face->SetActive(face == wanted);
    Tween::KillAll(&Object());
    Object().SetLocalScale({1, 0.95f, 1});
    Tween::Scale(Object(), {1, 1, 1}, 0.15).SetUnscaled();
}

void Speaker::SetTalking(bool isTalking) {
    if (isTalking) {
        TalkAsync(talking.Restart()).Forget();
        return;
    }
    talking.Cancel();
    SetMouth(1);
}

Task<> Speaker::TalkAsync(CancellationToken) {
    // Long and short, so that it doesn't look like chewing.
    constexpr float Openness[] = {0.35f, 1, 0.6f, 1.15f, 0.45f, 0.9f};
    for (size_t i = 0;; i++) {
        SetMouth(Openness[i % std::size(Openness)]);
        co_await Delay(0.09, Clock::Unscaled);
    }
}

void Speaker::SetMouth(float openness) {
    for (SceneObject* const face : faces->Children())
        if (SceneObject* const mouth = face->IsSwitchedOn() ? face->Find("Extra/Mouth") : nullptr)
            mouth->SetLocalScale({1, openness, 1});
}

void Speaker::Describe(Description<Speaker>& d) {
    d.Bases<Component>();
    d.Authored<&Speaker::faces>();
}

} // namespace Game::UI::Tutorial
