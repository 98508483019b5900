// One main quest in the strip: how far it is, or that its reward can be collected.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Button;
class CanvasGroup;
class Fill;
class Rectangle;
class Scope;
class Text;
} // namespace Engine
namespace Game::Controller {
class QuestController;
class QuestsController;
} // namespace Game::Controller
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class MainQuestUI final : public Engine::Component {
public:
    // To be called before it starts.
    void Follow(std::shared_ptr<Controller::QuestController> followed) { quest = std::move(followed); }

    Controller::QuestController* Quest() const { return quest.get(); }

    // Slides by so many units from where it was authored, and is seen or not.
    void Place(float down, bool isSeen, double seconds);
    // Leaves to the left, and is gone.
    void Leave(double seconds);

    static void Describe(Engine::Description<MainQuestUI>& d);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void UpdateProgress(float value);
    void ShowComplete(bool isComplete, double seconds);
    void Interact();

    Engine::Ref<Engine::Button> running, complete; // the two looks
    Engine::Ref<Korvane::Localization::LocalizeText> title;
    Engine::Ref<Engine::Fill> progress;
    Engine::Ref<Engine::Text> progressLabel, icon, completeIcon;
    Engine::Scope* container = nullptr;
    Controller::QuestsController* quests = nullptr;

    std::shared_ptr<Controller::QuestController> quest;
    Engine::Rectangle* area = nullptr;
    float homeX = 0, homeY = 0;
};

} // namespace Game::UI
