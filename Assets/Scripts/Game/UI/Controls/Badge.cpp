#include "Game/UI/Controls/Badge.h"

#include "Game/Data/StyleInfo.h"
#include "engine/canvas/Graphic.h"
#include "engine/scene/Tween.h"

namespace Game::UI {

using namespace Engine;

namespace {
constexpr float HideRotation = 90; // degrees

Quaternion Turned(float degrees) {
    return Quaternion::About({0, 0, 1}, degrees);
}
} // namespace

void Badge::SetMissed(int count) {
    isNew = isNew || missCount < count;
    missCount = count;
    UpdateState(true);
}

void Badge::Obsolete() {
    isNew = false;
    UpdateState(true);
}

void Badge::UpdateState(bool show, bool animated) {
    const float size = show ? 1 : 0;
    SceneObject& bodyObject = body->Object();
    SceneObject& iconObject = icon->Object();
    if (!animated) {
        bodyObject.SetLocalScale({size, size, 1});
        icon->SetAlpha(size);
        iconObject.SetLocalRotation(Turned(show ? 0 : HideRotation));
        return;
    }
    Tween::KillAll(body.Get());
    Tween::KillAll(icon.Get());
    const double seconds = show ? styleInfo->durationShow : styleInfo->durationHide;
    Tween::Scale(bodyObject, {size, size, 1}, seconds)
        .SetEase(show ? Ease::OutBack : Ease::InQuad)
        .SetOwner(body.Get());
    Tween::To(icon.Get(), &Graphic::GetAlpha, &Graphic::SetAlpha, size, seconds).SetEase(Ease::InSine);
    Tween::Turn(iconObject, Turned(show ? 0 : HideRotation), seconds)
        .SetEase(show ? Ease::OutSine : Ease::InSine)
        .SetOwner(icon.Get());
}

void Badge::Describe(Description<Badge>& d) {
    d.Bases<Component>();
    d.Authored<&Badge::body, &Badge::icon>();
    d.Injected(&Badge::styleInfo);
}

} // namespace Game::UI
