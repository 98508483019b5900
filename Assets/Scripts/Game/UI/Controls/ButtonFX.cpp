#include "Game/UI/Controls/ButtonFX.h"

#include "Core/Audio/AudioController.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Selectable.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Utils/Const.h"

#include <cmath>

namespace Game::UI {

using namespace Engine;
using namespace Korvane::Helpers::Const;

namespace {
constexpr float PressDuration = 0.2f;

Tween ScaleTo(Rectangle& place, float scale, float seconds) {
    return Tween::Scale(place.Object(), {scale, scale, 1}, seconds).SetOwner(&place);
}

// Added to whatever else turns the place meanwhile.
Tween TurnBy(Rectangle& place, float degrees, float seconds) {
    const auto turned = std::make_shared<float>(0.0f);
    SceneObject* const object = &place.Object();
    return Tween::Run(&place, seconds, [=](float t) {
        const float now = degrees * t;
        object->SetLocalRotation(Quaternion::About({0, 0, 1}, now - *turned) * object->LocalRotation());
        *turned = now;
    });
}
} // namespace

void ButtonFX::OnCreate() {
    for (const auto& graphic : appliedParticleList)
        graphic->SetColor(effectColor);
}

void ButtonFX::OnEnable() {
    if (!selectable)
        selectable = Object().GetInParents<Selectable>();
    if (!selectable) {
        SetEnabled(false);
        return;
    }
    selectable->OnPressed.AddListener(this, &ButtonFX::AnimatePress);
    selectable->OnReleased.AddListener(this, &ButtonFX::AnimateRelease);
    if (!pressScalePlace)
        pressScalePlace = &selectable->Area();
    if (!pressRotationPlace)
        pressRotationPlace = &selectable->Area();
    pressRotationInitial = pressRotationPlace->Object().LocalRotation();
}

void ButtonFX::OnDisable() {
    if (!selectable)
        return;
    selectable->OnPressed.RemoveListeners(this);
    selectable->OnReleased.RemoveListeners(this);
}

void ButtonFX::StopTweens() {
    Tween::KillAll(pressScalePlace.Get());
    Tween::KillAll(pressRotationPlace.Get());
}

void ButtonFX::AnimatePress() {
    if (audioController)
        audioController->PlaySound(pressSound);
    if (!buttonExtraCanvas)
        buttonExtraCanvas = &selectable->Object().GetOrAdd<Canvas>();
    const Canvas* const around = buttonExtraCanvas->Above();
    buttonExtraCanvas->sortingOrder = (around ? around : buttonExtraCanvas.Get())->Order() + 1;
    buttonExtraCanvas->overridesSorting = true;
    if (particle) {
        particle->SetActive(false);
        particle->SetActive(true);
    }

    StopTweens();
    Rectangle& place = *pressScalePlace;
    Tween::Sequence(&place)
        .Append(ScaleTo(place, pressPreScale, PressDuration * GoldenInvSq).SetEase(Ease::OutSine))
        .Append(ScaleTo(place, pressPostScale, PressDuration * GoldenInv).SetEase(Ease::InOutQuad));
    if (std::abs(pressRotation) > Tiny)
        TurnBy(*pressRotationPlace, pressRotation, PressDuration).SetEase(Ease::InOutSine);
}

void ButtonFX::AnimateRelease() {
    StopTweens();
    const auto settle = [this] {
        if (buttonExtraCanvas)
            buttonExtraCanvas->overridesSorting = false;
    };
    ScaleTo(*pressScalePlace, 1, PressDuration).SetEase(Ease::InOutSine).OnComplete(this, settle);
    SceneObject& turned = pressRotationPlace->Object();
    if (pressRestoreRotationDuration < Tiny)
        turned.SetLocalRotation(pressRotationInitial);
    else
        Tween::Turn(turned, pressRotationInitial, pressRestoreRotationDuration).SetOwner(pressRotationPlace.Get());
}

void ButtonFX::AnimateNo() {
    if (audioController)
        audioController->PlaySound(refuseSound);
    Rectangle& place = *pressScalePlace;
    Tween::CompleteAll(&place);
    const Vector2 size = place.Size();
    const auto get = [](Rectangle* each) { return each->anchoredPosition.x; };
    const auto set = [](Rectangle* each, float x) { each->anchoredPosition.x = x; };
    Tween::Punch(&place, get, set, 0.125f * std::min(size.x, size.y), PressDuration * Golden, 15);
}

void ButtonFX::Describe(Description<ButtonFX>& d) {
    d.Bases<Component>();
    d.Authored<&ButtonFX::selectable, &ButtonFX::pressScalePlace, &ButtonFX::pressRotationPlace, &ButtonFX::particle,
               &ButtonFX::effectColor, &ButtonFX::appliedParticleList, &ButtonFX::pressSound, &ButtonFX::refuseSound>();
    d.Injected(&ButtonFX::audioController, false);
    d.Authored<&ButtonFX::pressPreScale, &ButtonFX::pressPostScale, &ButtonFX::pressRotation,
               &ButtonFX::pressRestoreRotationDuration>();
}

} // namespace Game::UI
