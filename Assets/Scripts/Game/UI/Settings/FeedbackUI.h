// Asks for stars, takes a letter to the makers of the game, and thanks for it.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Tween.h"

namespace Engine {
class Button;
class Icon;
class InputField;
class Rectangle;
class Selectable;
} // namespace Engine
namespace Korvane::Localization {
class LocalizeText;
}
namespace Korvane::Services {
class FeedbackBehaviour;
}

namespace Game::UI {

class FeedbackUI final : public Engine::Component {
public:
    enum class Mode { RateUs, Review, Finish };

    void SetMode(Mode mode);
    void SetModeReview() { SetMode(Mode::Review); }
    void SetModeFinish() { SetMode(Mode::Finish); }
    // Sends what the player has written.
    void SendReview();
    // Who came by himself gives stars on the store's page, without being asked for a review within the game first, and
    // isn't asked either whether he may be asked again.
    void SetStoreRate();
    // Makes room for the keyboard of a phone, or takes it back.
    void SetScreenKeyboard(bool visible);

    static void Describe(Engine::Description<FeedbackUI>& d);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    using Objects = std::vector<Engine::Ref<Engine::SceneObject>>;

    Engine::Ref<Engine::Rectangle> panel;
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Korvane::Localization::LocalizeText> title, description;
    Mode initialMode = Mode::RateUs;
    Objects rateUsUI, reviewUI, finishUI; // to be seen in that mode only
    std::string reteUsIcon, reviewIcon, finishIcon;
    Engine::Ref<Engine::InputField> reviewField;
    Engine::Ref<Engine::Selectable> reviewSubmit;
    Engine::Ref<Engine::Button> rateButton;
    Engine::Ref<Engine::SceneObject> writeButton, askAgain;
    Engine::Ref<Korvane::Services::FeedbackBehaviour> feedbackBehaviour;
    Engine::Tween movement;
    float middle = 0; // how far the panel stands below the screen's centre without a keyboard
};

} // namespace Game::UI
