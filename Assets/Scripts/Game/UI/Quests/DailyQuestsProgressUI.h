// The head of the day's errands: how many points the player has, on the way to the last chest, and how long the day is.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class TimeController;
}
namespace Engine {
class Text;
class TimeSpan;
} // namespace Engine
namespace Game::Controller {
class QuestsController;
}

namespace Game::UI {

class SliderUI;

class DailyQuestsProgressUI final : public Engine::Component {
public:
    static void Describe(Engine::Description<DailyQuestsProgressUI>& d);

protected:
    void OnStart() override;

private:
    void UpdateSlider(double points);

    Engine::Ref<SliderUI> slider;
    Engine::Ref<Engine::Text> count;
    Controller::QuestsController* quests = nullptr;
};

class DailyQuestsTimerUI final : public Engine::Component {
public:
    static void Describe(Engine::Description<DailyQuestsTimerUI>& d);

protected:
    void OnStart() override;

private:
    void UpdateTimer(Engine::TimeSpan left);

    Engine::Ref<Engine::Text> label;
    Core::TimeController* time = nullptr;
};

} // namespace Game::UI
