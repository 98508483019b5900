#include "Game/UI/Modals/DisappearWhenModalObscured.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Data/StyleInfo.h"
#include "Game/UI/Tutorial/TutorialSpeechModal.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/scene/Tween.h"

namespace Game::UI {

using namespace Engine;

void DisappearWhenModalObscured::OnCreate() {
    if (auto* const modal = Object().Get<Core::CanvasModal>())
        modal->OnObscured.AddListener(this, &DisappearWhenModalObscured::SetObscured);
}

void DisappearWhenModalObscured::SetObscured(bool obscured) {
    if (obscured && modals->StackTop()->Object().Get<Tutorial::TutorialSpeechModal>())
        return;
    const float seconds = obscured ? styleInfo->durationShow : styleInfo->durationHide;
    const float alpha = obscured ? 0 : 1;
    for (const auto& graphic : graphicsToFade)
        if (graphic) {
            Tween::KillAll(graphic.Get());
            const auto get = [](Graphic* each) { return each->GetColor().a; };
            Tween::To(graphic.Get(), get, &Graphic::SetAlpha, alpha, seconds).SetEase(Ease::InOutQuad);
        }
    for (const auto& group : groupsToFade)
        if (group) {
            Tween::KillAll(group.Get());
            Tween::To(group.Get(), &CanvasGroup::alpha, alpha, seconds).SetEase(Ease::InOutQuad);
        }
}

void DisappearWhenModalObscured::Describe(Description<DisappearWhenModalObscured>& d) {
    d.Bases<Component>();
    d.Authored<&DisappearWhenModalObscured::graphicsToFade, &DisappearWhenModalObscured::groupsToFade>();
    d.Injected(&DisappearWhenModalObscured::styleInfo, &DisappearWhenModalObscured::modals);
}

} // namespace Game::UI
