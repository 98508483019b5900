#include "Game/UI/Profiles/TraitsChangeBinary.h"

#include "Game/Controller/Profiles/ProfileController.h"
#include "Game/Data/Profiles/ProfileIds.h"
#include "Game/UI/Units/UnitOverlayElement.h"
#include "engine/canvas/Graphic.h"
#include "engine/scene/Tween.h"

namespace Game::UI {

using namespace Engine;

static Quaternion Turned(float degrees) {
    return Quaternion::About({0, 0, 1}, degrees);
}

void TraitsChangeBinary::OnStart() {
    if (!profile) // its unit left at that very moment
        return;
    showedA = Pose::Of(*iconA);
    hiddenB = Pose::Of(*iconBBack);
    Animate(profile->HasTrait(traitB) || !profile->HasTrait(traitA));
}

void TraitsChangeBinary::Animate(bool showB) {
    const Pose &startA = showB ? showedA : hiddenB, &endA = showB ? hiddenB : showedA;
    startA.Apply(*iconA, !showB);
    endA.Apply(*iconBBack, !showB);
    endA.Apply(*iconBFront, !showB);
    endA.Animate(*iconA, duration, showB);
    startA.Animate(*iconBBack, duration, showB);
    startA.Animate(*iconBFront, duration, showB);
    iconBFront->SetAlpha(showB ? 0 : 1);
    Tween::To(iconBFront.Get(), &Graphic::GetAlpha, &Graphic::SetAlpha, showB ? 1 : 0, duration)
        .SetEase(Ease::InOutExpo)
        .OnComplete(this, &TraitsChangeBinary::Hide);
}

void TraitsChangeBinary::Hide() {
    Object().Get<UnitOverlayElement>()->IsVisible().Set(false);
}

TraitsChangeBinary::Pose TraitsChangeBinary::Pose::Of(const Graphic& icon) {
    const SceneObject& object = icon.Object();
    return {object.LocalScale(), object.LocalRotation().Angles().z, icon.Area().anchoredPosition.y};
}

void TraitsChangeBinary::Pose::Apply(Graphic& icon, bool mirror) const {
    icon.Object().SetLocalScale(scale);
    icon.Object().SetLocalRotation(Turned(mirror ? -turn : turn));
    icon.Area().anchoredPosition.y = y;
}

void TraitsChangeBinary::Pose::Animate(Graphic& icon, float duration, bool mirror) const {
    Tween::Scale(icon.Object(), scale, duration).SetEase(Ease::InOutBack);
    Tween::Turn(icon.Object(), Turned(mirror ? -turn : turn), duration).SetEase(Ease::OutExpo);
    const auto getY = [](const Rectangle* area) { return area->anchoredPosition.y; };
    const auto setY = [](Rectangle* area, float newY) { area->anchoredPosition.y = newY; };
    Tween::To(&icon.Area(), getY, setY, y, duration).SetEase(Ease::InOutSine);
}

void TraitsChangeBinary::Describe(Description<TraitsChangeBinary>& d) {
    using Self = TraitsChangeBinary;
    d.Bases<Component>();
    d.Authored<&Self::traitA, &Self::traitB, &Self::iconA, &Self::iconBBack, &Self::iconBFront, &Self::duration>();
    d.Injected(&Self::profile);
}

} // namespace Game::UI
