#include "Game/UI/Schedule/SlideTimerUI.h"

#include "engine/canvas/Text.h"
#include "engine/runtime/DateTime.h"
#include "engine/runtime/Format.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Utils/Const.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>
#include <utility>

namespace Game::UI {

using namespace Engine;

namespace {
constexpr float HiddenShift = 1 + Korvane::Helpers::Const::GoldenInv;
constexpr double MakeRoomSeconds = 0.125;
} // namespace

void SlideTimerUI::OnStart() {
    if (layoutElement)
        showPreferredHeight = layoutElement->preferred.y;
    isShow = true;
    Show(false, false);
}

static int64_t ToMinutes(TimeSpan remain) {
    return int64_t(std::max(0.0, remain.TotalSeconds()) / 60); // some wait for ever
}

std::string SlideTimerUI::ToText(TimeSpan remain) {
    const int64_t minutes = ToMinutes(remain);
    return Format("{0:00}:{1:00}", minutes / 60, minutes % 60);
}

void SlideTimerUI::SetTimerRemain(TimeSpan remain) {
    const double seconds = remain.TotalSeconds();
    if (const int64_t minutes = ToMinutes(remain); std::exchange(shownMinutes, minutes) != minutes)
        timerLabel->SetArgument(0, ToText(remain));
    Show(seconds > animationDuration && seconds < showSeconds, true);
}

void SlideTimerUI::Show(bool show, bool animated) {
    if (isShow == show)
        return;
    isShow = show;
    const float alpha = show ? 1 : 0, place = show ? 0 : HiddenShift, height = show ? showPreferredHeight : 0;
    Tween::KillAll(this);
    if (!animated) {
        SetShift(place);
        TimerGraphic()->SetAlpha(alpha);
        if (layoutElement)
            layoutElement->preferred.y = height;
        return;
    }
    const auto getShift = [](const SlideTimerUI* timer) { return timer->shift; };
    Tween sequence = Tween::Sequence(this);
    sequence
        .Insert(0, Tween::To(this, getShift, &SlideTimerUI::SetShift, place, animationDuration)
                       .SetEase(show ? Ease::OutBack : Ease::InExpo))
        .Insert(show ? animationDuration * slideFadeDelay : 0,
                Tween::To(TimerGraphic(), &Graphic::GetAlpha, &Graphic::SetAlpha, alpha, animationDuration));
    if (layoutElement) {
        const Vector2 room{layoutElement->preferred.x, height};
        const Tween makeRoom = Tween::To(layoutElement.Get(), &Rectangle::preferred, room, MakeRoomSeconds);
        sequence.Insert(show ? 0 : animationDuration, Tween(makeRoom).SetEase(Ease::InOutSine));
    }
}

void SlideTimerUI::SetShift(float newShift) {
    shift = newShift;
    slidePanel->anchorMin.x = shift;
    slidePanel->anchorMax.x = 1 + shift;
}

Graphic* SlideTimerUI::TimerGraphic() {
    if (!timerGraphic)
        timerGraphic = timerLabel->Object().Get<Text>();
    return timerGraphic.Get();
}

void SlideTimerUI::Describe(Description<SlideTimerUI>& d) {
    d.Bases<Component>();
    d.Authored<&SlideTimerUI::slidePanel, &SlideTimerUI::timerLabel, &SlideTimerUI::layoutElement,
               &SlideTimerUI::showSeconds, &SlideTimerUI::animationDuration, &SlideTimerUI::slideFadeDelay>();
}

} // namespace Game::UI
