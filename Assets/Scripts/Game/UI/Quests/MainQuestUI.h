// One main quest in the strip: how far it is, or that its reward can be collected.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class AudioController;
}
namespace Engine {
class Button;
class CanvasGroup;
class Fill;
class Rectangle;
class Scope;
class Sound;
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
    // A wipe from the left turns the card green.
    void Complete();
    void ShowComplete(bool isComplete);
    void Interact();

    Engine::Ref<Engine::Button> running, complete; // the two looks
    Engine::Ref<Korvane::Localization::LocalizeText> title;
    Engine::Ref<Engine::Fill> progress, wipe;
    Engine::Sound* completeSound = nullptr;
    Engine::Ref<Engine::Text> progressLabel, icon, completeIcon;
    Engine::Scope* container = nullptr;
    Controller::QuestsController* quests = nullptr;
    Core::AudioController* audio = nullptr;

    std::shared_ptr<Controller::QuestController> quest;
    Engine::Rectangle* area = nullptr;
    float homeX = 0, homeY = 0;
};

} // namespace Game::UI
