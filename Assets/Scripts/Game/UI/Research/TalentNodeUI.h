// A talent in the tree. It shows whether its next level can be learnt, and while it is the pressed one, it also writes
// what the window says about it.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Core {
class TimeController;
class TradeController;
} // namespace Core
namespace Engine {
class Button;
class Fill;
class Graphic;
class Icon;
class Text;
class TimeSpan;
} // namespace Engine
namespace Game::Controller {
class ResearchController;
}
namespace Game::Data {
class MoneyParam;
class ParamsInfo;
class StyleInfo;
class TalentId;
class TalentResearchInfo;
} // namespace Game::Data

namespace Game::UI {

class TalentsResearchModal;

class TalentNodeUI final : public Engine::Component {
public:
    // To be called before it starts.
    void Follow(const Data::TalentResearchInfo& followed, TalentsResearchModal& tree);
    const Data::TalentId& Talent() const;

    Engine::Event<const Data::TalentId*> OnPressed;
    void UpdatePressed(const Data::TalentId* pressed);
    // From now on it answers to nothing but the two buttons of the window.
    void Unsubscribe();

    // How a node looks.
    struct TalentState {
        Engine::Color outline, background;
        bool isLocked = false;       // grey, with a lock
        bool isNotification = false; // can be learnt now
        bool isProgress = false;     // is being learnt

        static void Describe(Engine::Description<TalentState>& d);
    };
    static void Describe(Engine::Description<TalentNodeUI>& d);

protected:
    void OnStart() override;

private:
    void Learn(bool isPaid);
    void Finish(bool isPaid);
    void UpdateState();
    void Show(const TalentState& state);
    void UpdateWindow(const TalentState& state);
    void UpdateProgress(Engine::TimeSpan remaining);
    std::string Gain() const;

    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Graphic> outline, background;
    Engine::Ref<Engine::Text> level;
    Engine::Ref<Engine::SceneObject> lock, notification, researchProgress;
    Engine::Ref<Engine::Fill> researchFill, levelFill;
    Engine::Ref<Engine::Button> button;
    TalentState available, unavailable, availablePressed, unavailablePressed, availableNotification,
        availablePressedNotification, researching, researchingPressed;
    // Injected.
    Controller::ResearchController* research = nullptr;
    Core::TimeController* time = nullptr;
    Core::TradeController* trade = nullptr;
    const Data::ParamsInfo* paramsInfo = nullptr;
    const Data::StyleInfo* style = nullptr;

    const Data::TalentResearchInfo* info = nullptr;
    TalentsResearchModal* window = nullptr;
    bool isPressed = false;
};

} // namespace Game::UI
