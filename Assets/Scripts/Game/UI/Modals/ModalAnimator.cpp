#include "Game/UI/Modals/ModalAnimator.h"

#include "Core/Modals/ModalsController.h"
#include "Core/UI/RectGeometry.h"
#include "Game/Data/StyleInfo.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Shape.h"
#include "engine/scene/Tween.h"

#include <algorithm>

namespace Game::UI {

using namespace Engine;

namespace {
// The panel hangs from its anchor by this point: with its upper edge there, it stands too low.
float PivotY(Rectangle* panel) {
    return panel->pivot.y;
}
void SetPivotY(Rectangle* panel, float y) {
    panel->pivot.y = y;
}
constexpr float UpperEdge = 0;
constexpr float PopScale = 0.85f;
} // namespace

void ModalAnimator::OnCreate() {
    modal = Object().Get<Core::CanvasModal>();
    if (modal)
        modal->SetInteractable(false);
    if (fadeGroup)
        fadeGroup->alpha = 0; // a window that follows another one is drawn before it starts
}

Task<> ModalAnimator::TakeTouchesOnceUp() {
    co_await Delay(styleInfo->durationShow, Clock::Unscaled);
    modal->SetInteractable(true);
}

void ModalAnimator::OnStart() {
    const float seconds = styleInfo->durationShow;
    if (modal)
        TakeTouchesOnceUp().Forget();
    if (fadeGroup) {
        fadeGroup->alpha = 0;
        Tween::KillAll(fadeGroup.Get());
        Tween::To(fadeGroup.Get(), &CanvasGroup::alpha, 1, seconds).SetEase(Ease::InOutSine);
    }
    if (!panel)
        return;
    SceneObject& object = panel->Object();
    const float rest = panel->pivot.y;
    panel->pivot.y = UpperEdge;
    object.SetLocalScale({PopScale, PopScale, 1});
    Tween::KillAll(panel.Get());
    Tween::To(panel.Get(), &PivotY, &SetPivotY, rest, seconds).SetEase(Ease::OutExpo);
    Tween::Scale(object, {1, 1, 1}, seconds).SetEase(Ease::OutBack).SetOwner(panel.Get());
}

// Some windows fade away while another one covers them, and what they darken with them.
bool ModalAnimator::IsDarkBelow() const {
    return modals && std::ranges::any_of(modals->Stack(), [this](const Core::CanvasModal* other) {
               const SceneObject& window = other->Object();
               const auto* const group = window.Get<CanvasGroup>();
               return other != modal && window.Get<ModalAnimator>() && window.Get<Shape>() &&
                      (!group || group->alpha > 0.5f);
           });
}

// What darkens the scene outlasts the window a little: when another one follows, the scene doesn't flash between them.
void ModalAnimator::LeaveVeil() {
    Shape* const own = Object().Get<Shape>();
    if (!own || !modal || IsDarkBelow())
        return;
    SceneObject& veil = Object().Parent()->AddChild("Veil");
    veil.SetSiblingIndex(Object().SiblingIndex());
    auto& canvas = veil.Add<Canvas>();
    canvas.sortingOrder = modal->DrawOrder();
    canvas.takesTouches = false;
    auto& group = veil.Add<CanvasGroup>();
    group.alpha = fadeGroup ? fadeGroup->alpha : 1;
    auto& shade = veil.Add<Shape>();
    shade.SetBox(own->GetBox());
    Core::RectGeometry{}.Apply(shade.Area());
    own->SetColor({1, 1, 1, 0}); // it still keeps touches from what is below
    Tween::To(&group, &CanvasGroup::alpha, 0, styleInfo->durationShow)
        .SetEase(Ease::InOutSine)
        .SetDelay(styleInfo->durationHide)
        .SetUnscaled()
        .OnComplete(&veil, &SceneObject::Destroy);
}

float ModalAnimator::Hide() {
    LeaveVeil();
    const float seconds = styleInfo->durationHide;
    if (panel) {
        Tween::KillAll(panel.Get());
        Tween::To(panel.Get(), &PivotY, &SetPivotY, UpperEdge, seconds).SetEase(Ease::InSine).SetUnscaled();
    }
    if (fadeGroup) {
        Tween::KillAll(fadeGroup.Get());
        Tween::To(fadeGroup.Get(), &CanvasGroup::alpha, 0, seconds).SetEase(Ease::InOutSine).SetUnscaled();
    }
    return seconds;
}

void ModalAnimator::Describe(Description<ModalAnimator>& d) {
    d.Bases<Component, Core::IModalAnimationProvider>();
    d.Authored<&ModalAnimator::fadeGroup, &ModalAnimator::panel>();
    d.Injected(&ModalAnimator::styleInfo);
    d.Injected(&ModalAnimator::modals, false);
}

} // namespace Game::UI
