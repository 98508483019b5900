// A countdown that slides in from the right for the last hours before something happens, and makes room for others when
// it is gone.
#pragma once

#include "engine/scene/References.h"

#include <string>

namespace Engine {
class Graphic;
class Rectangle;
class TimeSpan;
} // namespace Engine
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class SlideTimerUI final : public Engine::Component {
public:
    // In the time of the game.
    void SetTimerRemain(Engine::TimeSpan remain);
    // How it reads: two hours and a half are "02:30", and nothing is less than "00:00".
    static std::string ToText(Engine::TimeSpan remain);
    void Show(bool show, bool animated);

    // "slidePanel", as wide as its parent; "timerLabel"; "layoutElement": what makes room, may be left out;
    // "showSeconds": it is to be seen when less remains; "animationDuration" in seconds; "slideFadeDelay": the part of
    // it after which the text appears.
    static void Describe(Engine::Description<SlideTimerUI>& d);

protected:
    void OnStart() override;

private:
    void SetShift(float newShift);
    Engine::Graphic* TimerGraphic();

    Engine::Ref<Engine::Rectangle> slidePanel, layoutElement;
    Engine::Ref<Korvane::Localization::LocalizeText> timerLabel;
    int showSeconds = 180;
    float animationDuration = 0.5f, slideFadeDelay = 0.7f;

    int64_t shownMinutes = -1; // none yet
    bool isShow = false;
    float shift = 0; // of the panel, in widths
    float showPreferredHeight = 0;
    Engine::Ref<Engine::Graphic> timerGraphic;
};

} // namespace Game::UI
