// The window of the talents: a tree of them, and below it what is known of the one that was tapped last, with the
// button that learns its next level. While a talent is being learnt, that button makes way for one that finishes it at
// once.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Core {
class TradeButton;
}
namespace Engine {
class Button;
class Rectangle;
} // namespace Engine
namespace Game::Controller {
class LocationController;
class ResearchController;
} // namespace Game::Controller
namespace Game::Data {
class TalentId;
class TalentResearchInfo;
} // namespace Game::Data

namespace Game::UI {

class TalentDescriptionUI;
class TalentNodeUI;
class TalentTimeUI;

class TalentsResearchModal final : public Engine::Component {
public:
    // What all nodes share.
    TalentDescriptionUI& Description() const { return *description; }
    TalentTimeUI* TalentTime() const { return talentTime.Get(); }
    // The first learns the next level of the pressed talent, the second finishes the running one.
    const std::vector<Engine::Ref<Core::TradeButton>>& Buttons() const { return buttons; }
    // Seen when a talent is complete, and when others have to come first.
    Engine::SceneObject& MaxLabel() const { return *maxLabel; }
    Engine::SceneObject& PreviousLabel() const { return *previousLabel; }
    // What it costs to finish a research that has only begun.
    double FinishPrice() const { return finishPrice; }

    // In the order of their positions.
    const std::vector<TalentNodeUI*>& TalentNodes() const { return talentNodes; }
    Engine::Button* CloseButton() const { return closeButton.Get(); }
    Engine::Rectangle* TopPanel() const { return topPanel.Get(); }
    // The window begins with the cheapest talent that can be learnt. Call it right after the window was shown.
    void HighlightCheapest();

    struct TalentPosition {
        Data::TalentId* talentId = nullptr;
        Engine::Ref<Engine::SceneObject> position;

        static void Describe(Engine::Description<TalentPosition>& d);
    };
    static void Describe(Engine::Description<TalentsResearchModal>& d);

protected:
    void OnStart() override;

private:
    const Data::TalentResearchInfo* Find(const Data::TalentId* talent) const;
    void Press(const Data::TalentId* talent);

    Engine::Template talentNode;
    Engine::Ref<TalentDescriptionUI> description;
    Engine::Ref<TalentTimeUI> talentTime;
    std::vector<Engine::Ref<Core::TradeButton>> buttons;
    Engine::Ref<Engine::SceneObject> maxLabel, previousLabel;
    Engine::Ref<Engine::Button> closeButton;
    Engine::Ref<Engine::Rectangle> topPanel;
    std::vector<TalentPosition> positions;
    Data::TalentId* defaultPressed = nullptr;
    // Injected.
    Engine::Scope* container = nullptr;
    Controller::LocationController* location = nullptr;
    Controller::ResearchController* research = nullptr;

    std::vector<TalentNodeUI*> talentNodes;
    double finishPrice = 1;
};

} // namespace Game::UI
