/*
 * Four independent components that animate their own object or its children with tweens. Turning
 * starts over at each enabling, while the others run once from OnStart. All tweens are unscaled,
 * so they go on while game time is slowed or stopped. The starting state of a movement is set at
 * once, and the authored one is read before that, as it is where the tween has to end.
 */
#include "Game/UI/Rewards/Festive.h"

#include "Core/Audio/AudioController.h"
#include "engine/canvas/Rectangle.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"

#include <numbers>

namespace Game::UI {

using namespace Engine;

namespace {

// Each number outside of tags at that share of itself, written like the whole one.
std::string NumbersAt(float share, std::string_view text) {
    std::string result;
    for (size_t i = 0; i < text.size();) {
        // A piece is a tag, a run of digits, commas and points, or one other character, for which
        // the search ends at i itself and max makes the length 1. An unclosed tag or a number at
        // the end gives npos, and substr cuts that to the rest.
        const size_t end = text[i] == '<' ? text.find('>', i) : text.find_first_not_of("0123456789.,", i);
        const std::string_view piece = text.substr(i, std::max(end, i + 1) - i);
        i += piece.size();
        const auto number = ParseNumber<double>(piece);
        // Without a point this is the last index, which leaves 0 decimals. "2.50" has its point at
        // 1, so 4 - 1 - 1 = 2 decimals, and half of it is written "1.25".
        const size_t point = std::min(piece.find('.'), piece.size() - 1);
        const std::string decimals = std::to_string(piece.size() - 1 - point);
        const char* const format = piece.find(',') < piece.size() ? "N" : "F";
        result += number ? FormatNumber(*number * share, format + decimals) : std::string(piece);
    }
    return result;
}

} // namespace

void Turning::OnEnable() {
    // The turn is endless, so without this each enabling would add one more.
    Tween::KillAll(this);
    Tween::Run(this, seconds,
               [this](float part) {
                   // A quarter of the time gives 90 degrees. The end at 360 looks like the start
                   // at 0, so the loop has no visible seam.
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
        // y grows downwards here, so subtracting lifts the piece above its place.
        area->anchoredPosition.y -= height;
        // Stays from 0.75 to below 1.25. From 1 the first piece gets 1.618 mod 0.5 + 0.75 = 0.868
        // and the second 1.155, which makes 1.30 and 1.73 seconds of an authored 1.5.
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
        // Set before the delay begins, so the picture isn't seen at full size while it waits.
        Object().SetLocalScale({0, 0, 1});
        way = Tween::Scale(Object(), size, seconds);
    } else {
        auto* const area = Object().Get<Rectangle>();
        const Vector2 place = area->anchoredPosition;
        area->anchoredPosition = place + from;
        way = Tween::To(area, &Rectangle::anchoredPosition, place, seconds);
    }
    // OutBack runs a little past the end and settles back. The sound comes when the tween is
    // complete, not at the first touch.
    way.SetEase(Ease::OutBack).SetDelay(delay).SetUnscaled().OnComplete(this, [this] { audio->PlaySound(sound); });
}

void CountingUp::OnStart() {
    Tween::Run(this, seconds,
               [this, label = Object().Get<Text>()](float share) {
                   // A text that differs from the one written last came from somebody else, and
                   // becomes the new goal without restarting the count.
                   if (label->GetText() != shown)
                       whole = label->GetText();
                   // The end puts back the text as it was, not a formatted copy of it.
                   shown = share < 1 ? NumbersAt(share, whole) : whole;
                   label->SetText(shown);
               })
        .SetDelay(delay)
        .SetUnscaled();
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
void CountingUp::Describe(Description<CountingUp>& d) {
    d.Bases<Component>();
    d.Authored<&CountingUp::delay, &CountingUp::seconds>();
}

} // namespace Game::UI
