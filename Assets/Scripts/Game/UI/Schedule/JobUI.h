// One job in the timetable: what it is, from when to when, and whether it is going on.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Engine {
class Graphic;
class Icon;
class Text;
} // namespace Engine
namespace Game::Data {
class JobInfo;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class JobUI : public Engine::Component {
public:
    enum class VisualState { Active, Normal };

    VisualState State() const { return state; }
    void SetState(VisualState newState);

    static void Describe(Engine::Description<JobUI>& d);

protected:
    void OnCreate() override { SetState(VisualState::Normal); }
    void OnStart() override;

private:
    // A colour that can't be seen leaves things as they are.
    struct Style {
        Engine::Color faceColor{0, 0, 0, 0}, shadowColor{0, 0, 0, 0};

        void Apply(JobUI& row) const;
        static void Describe(Engine::Description<Style>& d);
    };

    // All of them may be left out.
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Korvane::Localization::LocalizeText> title, description;
    Engine::Ref<Engine::Text> timeRange;
    Engine::Ref<Engine::Graphic> face, shadow;
    Style styleNormal, styleActive;
    const Data::JobInfo* jobInfo = nullptr; // injected
    VisualState state = VisualState::Normal;
};

} // namespace Game::UI
