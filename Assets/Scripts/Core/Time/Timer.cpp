#include "Core/Time/Timer.h"

#include "Core/Time/TimeController.h"
#include "Core/Time/TimeUtility.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"
#include "packages/localization/LocalizeText.h"

namespace Core {

using Engine::TimeSpan;

void Timer::OnCreate() {
    if (!text)
        text = Object().Get<Engine::Text>();
}

void Timer::SetTimerId(const std::string& id) {
    StopShowing();
    timerId = id;
    if (IsActive())
        StartShowing();
}

void Timer::StartShowing() {
    if (timerId.empty())
        return;
    time->ListenTimerRemain(timerId, {this, &Timer::Show});
    time->ListenTimerExpire(timerId, {this, &Timer::OnTimerEnd}, false);
    isShowing.Set(true);
}

void Timer::StopShowing() {
    OnTimerEnd();
    if (!time)
        return;
    time->ForgetTimerRemain(timerId, {this, &Timer::Show});
    time->ForgetTimerExpire(timerId, {this, &Timer::OnTimerEnd});
}

void Timer::Show(TimeSpan remaining) {
    if (!text)
        return;
    ShowTranslation(false);
    text->SetText(Write(remaining));
}

void Timer::OnTimerEnd() {
    ShowTranslation(true);
    isShowing.Set(false);
    OnExpire();
}

std::string Timer::Write(TimeSpan remaining) const {
    switch (timeFormat) {
    case TimeFormat::Coloned:
        return Engine::Format("{0:00}:{1:mm\\:ss}", int64_t(remaining.TotalHours()), remaining);
    case TimeFormat::Localized:
        return TimeUtility::ToLocalized(remaining);
    case TimeFormat::Localized1:
        return TimeUtility::ToLocalized(remaining, 1);
    default:
        return std::string(1, "/-\\|"[std::abs(remaining.Seconds()) % 4]);
    }
}

void Timer::ShowTranslation(bool shown) {
    if (auto* const translation = text ? text->Object().Get<Korvane::Localization::LocalizeText>() : nullptr)
        translation->SetEnabled(shown);
}

void Timer::Describe(Engine::Description<Timer>& d) {
    d.Bases<Component>();
    d.Authored<&Timer::timeFormat, &Timer::text, &Timer::timerId>();
    d.Authored("onExpire", &Timer::OnExpire);
    d.Injected(&Timer::time);
}

} // namespace Core
