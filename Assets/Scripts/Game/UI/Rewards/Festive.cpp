#include "Game/UI/Rewards/Festive.h"

#include "Core/Audio/AudioController.h"
#include "engine/canvas/Rectangle.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"

#include <numbers>

namespace Game::UI {

using namespace Engine;

void Turning::OnEnable() {
    Tween::KillAll(this);
    Tween::Run(this, seconds,
               [this](float part) {
                   Object().SetLocalRotation(Quaternion::About({0, 0, 1}, 360 * part));
               })
        .SetEase(Ease::Linear)
        .SetLoops(Tween::Endless)
        .SetUnscaled();
}

void Confetti::OnStart() {
    double slowness = 1;
    for (SceneObject* const piece : Object().Children()) {
        auto* const area = piece->Get<Rectangle>();
        const Vector2 place = area->anchoredPosition;
        area->anchoredPosition.y -= height;
        slowness = std::fmod(slowness * std::numbers::phi, 0.5) + 0.75; // no two pieces fall alike
        Tween::To(area, &Rectangle::anchoredPosition, {place.x, place.y + depth}, seconds * slowness)
            .SetEase(Ease::InSine)
            .SetUnscaled()
            .OnComplete(piece, [piece] { piece->SetActive(false); });
    }
}

void Arriving::OnStart() {
    Tween way;
    if (from == Vector2()) {
        const Vector3 size = Object().LocalScale();
        Object().SetLocalScale({0, 0, 1});
        way = Tween::Scale(Object(), size, seconds);
    } else {
        auto* const area = Object().Get<Rectangle>();
        const Vector2 place = area->anchoredPosition;
        area->anchoredPosition = place + from;
        way = Tween::To(area, &Rectangle::anchoredPosition, place, seconds);
    }
    way.SetEase(Ease::OutBack).SetDelay(delay).SetUnscaled().OnComplete(this, [this] { audio->PlaySound(sound); });
}

void Turning::Describe(Description<Turning>& d) {
    d.Bases<Component>();
    d.Authored<&Turning::seconds>();
}
void Confetti::Describe(Description<Confetti>& d) {
    d.Bases<Component>();
    d.Authored<&Confetti::seconds, &Confetti::height, &Confetti::depth>();
}
void Arriving::Describe(Description<Arriving>& d) {
    d.Bases<Component>();
    d.Authored<&Arriving::from, &Arriving::delay, &Arriving::seconds, &Arriving::sound>();
    d.Injected(&Arriving::audio);
}

} // namespace Game::UI
