// Shows the remaining time of a named timer on a text, and tells when it has run out.
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Operations.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Engine {
class Text;
class TimeSpan;
} // namespace Engine

namespace Core {

class TimeController;

class Timer final : public Engine::Component {
public:
    enum class TimeFormat {
        Coloned,        // 26:03:04
        Spinner,        // a bar that turns
        Localized = 16, // 26h 3m 4s
        Localized1      // 26h
    };

    // Also raised when the widget stops showing a timer, whether one was running or not.
    Engine::BoundEvent<> OnExpire;

    const std::string& TimerId() const { return timerId; }
    void SetTimerId(const std::string& id);
    // Whether a timer is being shown.
    Korvane::Helpers::IReadOnlyReactive<bool>& IsShowing() { return isShowing; }

    static void Describe(Engine::Description<Timer>& d);

protected:
    void OnCreate() override;
    void OnEnable() override { StartShowing(); }
    void OnDisable() override { StopShowing(); }

private:
    void StartShowing();
    void StopShowing();
    void Show(Engine::TimeSpan remaining);
    void OnTimerEnd();
    std::string Write(Engine::TimeSpan remaining) const;
    // The translation that stands on the text while no time does.
    void ShowTranslation(bool shown);

    TimeFormat timeFormat = TimeFormat::Coloned;
    Engine::Ref<Engine::Text> text; // the one beside it, unless the file names another
    std::string timerId;
    Korvane::Helpers::ReactiveValue<bool> isShowing;
    Engine::Ref<TimeController> time; // may end before the scene does
};

} // namespace Core
