#include "Game/UI/Tutorial/Finger.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Interface.h"
#include "engine/scene/Tween.h"

#include <algorithm>

namespace Game::UI::Tutorial {

using namespace Engine;

void Finger::OnStart() {
    Beckon();
    if (light && sceneHeight > 0) {
        const float scale = Interface::Current().Size().y / sceneHeight;
        light->SetLocalScale({scale, scale, 1});
    }
    Rectangle* const ring = light ? light->Get<Rectangle>() : nullptr;
    if (!ring)
        return;
    // Without a glove the light is all there is.
    if (wait <= 0 || !finger || !finger->IsSwitchedOn())
        return CloseIn(*ring);
    light->SetActive(false);
    Tween::Run(this, wait, [](float) {}).SetUnscaled().OnComplete(this, [this, ring] {
        light->SetActive(true);
        CloseIn(*ring);
    });
}

// The light comes from the edges of the screen.
void Finger::CloseIn(Rectangle& ring) {
    const Vector2 size = ring.sizeDelta;
    ring.sizeDelta = size + Vector2{900, 900};
    Tween::To(&ring, &Rectangle::sizeDelta, size, 0.35).SetEase(Ease::OutQuad).SetUnscaled();
    Tween::To(&ring, &Rectangle::sizeDelta, size + Vector2{8, 8}, 0.8)
        .SetEase(Ease::InOutSine)
        .SetDelay(0.35)
        .SetLoops(Tween::Endless, Loop::BackAndForth)
        .SetUnscaled();
}

// To and fro, along itself.
void Finger::Beckon() {
    Rectangle* const hand = finger ? finger->Get<Rectangle>() : nullptr;
    if (!hand)
        return;
    const Vector3 away = finger->LocalRotation() * Vector3{0, 12, 0};
    Tween::To(hand, &Rectangle::anchoredPosition, hand->anchoredPosition + Vector2{away.x, away.y}, 0.5)
        .SetEase(Ease::InOutSine)
        .SetLoops(Tween::Endless, Loop::BackAndForth)
        .SetUnscaled();
}

Finger& Finger::HideFinger() {
    if (finger)
        finger->SetActive(false);
    return *this;
}

Finger& Finger::Rotate(float degrees) {
    if (finger)
        finger->SetLocalRotation(Quaternion::About({0, 0, 1}, degrees));
    return *this;
}

Finger& Finger::Anhor(Vector2 point) {
    if (Rectangle* const hand = finger ? finger->Get<Rectangle>() : nullptr)
        hand->anchorMin = hand->anchorMax = {point.x, 1 - point.y};
    return *this;
}

Finger& Finger::PinTop(bool onTop) {
    if (canvas) {
        canvas->overridesSorting = onTop;
        return *this;
    }
    const Canvas* window = Object().GetInParents<Canvas>();
    if (onTop && window) {
        while (const Canvas* const above = window->Above())
            window = above;
        const auto layers = window->Object().GetAllInChildren<Canvas>();
        const auto highest = std::ranges::max_element(layers, {}, &Canvas::Order);
        canvas = &Object().Add<Canvas>();
        canvas->overridesSorting = true;
        canvas->sortingOrder = (*highest)->Order() + 1;
        canvas->takesTouches = false;
        canvas->ignoresClips = true;
    }
    return *this;
}

void Finger::Dispose() {
    Object().Destroy();
}

void Finger::Describe(Description<Finger>& d) {
    d.Bases<Component>();
    d.Authored<&Finger::finger, &Finger::light, &Finger::wait, &Finger::sceneHeight>();
}

} // namespace Game::UI::Tutorial
