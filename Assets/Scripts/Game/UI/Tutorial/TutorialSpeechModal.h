// The window in which somebody speaks to the player: words that are typed out below a face. A tap shows the whole
// message, the next one goes on.
#pragma once

#include "engine/runtime/Format.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

namespace Core {
class CanvasModal;
}
namespace Engine {
class Text;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI::Tutorial {

class Speaker;

class TutorialSpeechModal final : public Engine::Component {
public:
    void SetTitle(const std::string& key);
    // The mood of who speaks follows the first of these in the text: 😀 🤔 😠 😮.
    void SetMessage(const std::string& key, const std::vector<Engine::FormatArgument>& arguments = {});
    // As one reads it, also while it is being typed out.
    std::string Message() const;
    void Next();
    // The player asks for the next message.
    Engine::Event<> OnNext;

    // Something to be seen before or after the message. None takes the old one away.
    void SetPreMessage(const Engine::Template& decoration);
    void SetPostMessage(const Engine::Template& decoration);

    // Who speaks when nobody has spoken yet.
    void SetCharacterPrefab(const Engine::Template& character) { characterAnimatorPrefab = character; }
    // None for somebody without a face: he speaks from within the scene.
    Speaker* CharacterAnimator();

    void Dispose();

    // "nextSign" is to be seen when the message is all there; it may be left out.
    static void Describe(Engine::Description<TutorialSpeechModal>& d);

protected:
    void OnStart() override;

private:
    struct Speech {
        Engine::Tween animation;
        bool IsFinished = false;
    };

    void LeaveSpeaker();
    void Finish();
    void SetDecoration(Engine::Ref<Engine::SceneObject>& decoration, const Engine::Template& wanted, int place);

    Engine::Ref<Korvane::Localization::LocalizeText> titleLabel;
    Engine::Ref<Engine::Text> messageLabel;
    Engine::Ref<Engine::SceneObject> scenePlace, nextSign;
    Engine::Template characterAnimatorPrefab;
    float charactersPerSecond = 40;
    // Injected.
    Core::CanvasModal* modal = nullptr;
    Engine::Scope* container = nullptr;

    Engine::Ref<Engine::SceneObject> preMessage, postMessage;
    std::optional<Speech> speech;
    Engine::Ref<Engine::SceneObject> character;
};

} // namespace Game::UI::Tutorial
