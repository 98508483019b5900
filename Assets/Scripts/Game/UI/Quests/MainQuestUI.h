// One main quest in the strip: how far it is, or that its reward can be collected.
#pragma once

#include "Core/UI/RectGeometry.h"
#include "engine/canvas/ColorGradient.h"
#include "engine/scene/References.h"

namespace Core {
class AudioController;
}
namespace Engine {
class Button;
class CanvasGroup;
class Fill;
class Scope;
class Shape;
class Sound;
class Text;
} // namespace Engine
namespace Game::Controller {
class QuestController;
class QuestsController;
} // namespace Game::Controller
namespace Game::Data {
class ParamId;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class MainQuestUI final : public Engine::Component {
public:
    struct StateDesign {
        float baseWidth = 0; // below 0: as wide as the title wants, up to that much
        float baseHeight = 0;
        Engine::Color progressFillColor, titleColor;
        float titleSize = 0;
        std::string titleStyle;
        Core::RectGeometry titlePlace, iconPlace;

        static void Describe(Engine::Description<StateDesign>& d);
    };

    // To be called before it starts.
    void Follow(std::shared_ptr<Controller::QuestController> followed) { quest = std::move(followed); }
    Controller::QuestController* Quest() const { return quest.get(); }

    bool IsDesignedComplete() const { return isDesignedComplete; }
    // Gives the seconds that the change takes.
    double DesignComplete(bool isComplete, bool isAnimated);
    // The look between the two, from 0 to 1.
    void DesignComplete(float share);

    bool IsInteractable() const;
    void SetInteractable(bool isInteractable);
    float GetAlpha() const;
    void SetAlpha(float alpha);
    // Where its place is within it, in parts of its own size: so it slides without leaving its place.
    Engine::Vector2 GetAnchor() const { return area->pivot; }
    void SetAnchor(Engine::Vector2 anchor) { area->pivot = anchor; }
    // So many steps down the stack; below 0 it fades on its way.
    void UpdateIndent(double seconds, int indent);
    // Slides out, and is gone.
    void Leave(Engine::Vector2 anchor, double seconds);

    static void Describe(Engine::Description<MainQuestUI>& d);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void UpdateProgress(float value);
    void OnLanguageChanged();
    void PreInteract();
    void Interact();

    void AppendCompletion(Engine::Tween& change);
    void InsertWipes(Engine::Tween& change, double seconds);
    void InsertCircles(Engine::Tween& change, double at, double seconds);

    Engine::Ref<Engine::CanvasGroup> baseGroup;
    Engine::Ref<Engine::Shape> baseUI; // the card
    Engine::Ref<Engine::Button> baseButton;
    Engine::Ref<Engine::CanvasGroup> completeBaseFill; // the card of a finished quest
    std::vector<Data::ParamId*> ignorePreInteractableParamIds;
    Engine::Ref<Korvane::Localization::LocalizeText> title;
    std::string completeTitleId;
    Engine::Ref<Engine::Fill> progress;
    Engine::Ref<Engine::Text> progressLabel, icon;
    std::string completionWipeShape, completionFillShape; // boxes of the style
    Engine::ColorGradient completionGradient;
    Engine::Ref<Engine::SceneObject> completeMark;
    double stateAnimationDuration = 1;
    StateDesign designInProgress, designComplete;
    Engine::Vector2 stackIndent;
    Engine::Sound *pressSound = nullptr, *completeSound = nullptr;
    // Injected.
    Engine::Scope* container = nullptr;
    Controller::QuestsController* quests = nullptr;
    Core::AudioController* audio = nullptr;

    std::shared_ptr<Controller::QuestController> quest;
    Engine::Rectangle* area = nullptr;
    bool preInteractable = true; // it swells when it is pressed
    bool isDesignedComplete = false;
    Engine::Tween press, indenting;
};

} // namespace Game::UI
