#include "Game/UI/Tutorial/TutorialSpeechModal.h"

#include "Core/Modals/CanvasModal.h"
#include "Core/UI/RectGeometry.h"
#include "Game/UI/Tutorial/Speaker.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Font.h"
#include "engine/canvas/Rectangle.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Log.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI::Tutorial {

using namespace Engine;

namespace {

// The first one found in a text counts.
constexpr std::pair<std::string_view, std::string_view> Moods[] = {
    {"😀", "Smile"}, {"🤔", "Think"}, {"😠", "Angry"}, {"😮", "Wonder"}};

// As it is stored in 16-bit units, of which rare characters take two.
int LengthOf(std::string_view text) {
    int length = 0;
    while (!text.empty())
        length += TakeCharacter(text) > 0xFFFF ? 2 : 1;
    return length;
}

} // namespace

void TutorialSpeechModal::OnStart() {
    CharacterAnimator();
}

void TutorialSpeechModal::SetTitle(const std::string& key) {
    titleLabel->SetID(key);
}

void TutorialSpeechModal::SetMessage(const std::string& key, const std::vector<FormatArgument>& arguments) {
    if (!Korvane::Localization::Localizator::IsLocalizable(key))
        Log::Warning(Format("Steward Pip has no text for '{0}'", key));
    std::string text = Korvane::Localization::Localizator::Get(key);
    if (!arguments.empty())
        text = FormatList(text, arguments);
    const bool isFirst = !speech;
    if (speech)
        speech->animation.Kill();

    messageLabel->SetText(text);
    messageLabel->SetVisibleCharacters(0);
    Korvane::Helpers::Show(nextSign, false);
    speech.emplace();
    speech->animation =
        Tween::Run(this, LengthOf(text) / charactersPerSecond,
                   [this](float t) { messageLabel->SetVisibleCharacters(int(t * float(messageLabel->Characters()))); })
            .SetEase(Ease::Linear)
            .SetDelay(isFirst ? 1 : 0)
            .SetUnscaled()
            .OnComplete(this, &TutorialSpeechModal::Finish);

    Speaker* const speaker = CharacterAnimator();
    if (!speaker)
        return;
    speaker->SetTalking(true);
    for (const auto& [emoji, mood] : Moods)
        if (text.find(emoji) != text.npos) {
            speaker->SetMood(mood);
            return;
        }
}

std::string TutorialSpeechModal::Message() const {
    return speech ? messageLabel->PlainText() : "";
}

void TutorialSpeechModal::Finish() {
    speech->IsFinished = true;
    messageLabel->SetVisibleCharacters(-1);
    Korvane::Helpers::Show(nextSign, true);
    if (Speaker* const speaker = CharacterAnimator())
        speaker->SetTalking(false);
}

void TutorialSpeechModal::Next() {
    if (!speech)
        return;
    if (speech->IsFinished) {
        OnNext();
        return;
    }
    speech->animation.Kill();
    Finish();
}

void TutorialSpeechModal::SetPreMessage(const Template& decoration) {
    SetDecoration(preMessage, decoration, 0);
}

void TutorialSpeechModal::SetPostMessage(const Template& decoration) {
    SetDecoration(postMessage, decoration, 1);
}

void TutorialSpeechModal::SetDecoration(Ref<SceneObject>& decoration, const Template& wanted, int place) {
    if (decoration)
        decoration->Destroy();
    decoration = nullptr;
    if (!wanted)
        return;
    SceneObject& message = messageLabel->Object();
    decoration = &wanted.Make(*message.Parent(), container);
    decoration->SetSiblingIndex(message.SiblingIndex() + place);
}

Speaker* TutorialSpeechModal::CharacterAnimator() {
    if (!character && characterAnimatorPrefab)
        character = &characterAnimatorPrefab.Make(*scenePlace, container);
    return character ? character->Get<Speaker>() : nullptr;
}

void TutorialSpeechModal::Dispose() {
    if (!modal)
        return;
    LeaveSpeaker();
    modal->Hide();
}

// Whoever speaks often goes on in the next lesson, a few frames later. He doesn't vanish for so short a time.
void TutorialSpeechModal::LeaveSpeaker() {
    constexpr double Stays = 0.1, Fades = 0.15; // seconds
    SceneObject& place = Object().Parent()->AddChild("Farewell");
    place.SetSiblingIndex(Object().SiblingIndex());
    auto& canvas = place.Add<Canvas>();
    canvas.overridesSorting = true;
    canvas.sortingOrder = Object().Get<Canvas>()->sortingOrder;
    canvas.takesTouches = false;
    auto& group = place.Add<CanvasGroup>();
    Core::RectGeometry{}.Apply(place.GetOrAdd<Rectangle>());
    for (SceneObject* const part : std::vector(Object().Children()))
        part->SetParent(place, false);
    Tween::To(&group, &CanvasGroup::alpha, 0, Fades)
        .SetDelay(Stays)
        .SetUnscaled()
        .OnComplete(&place, &SceneObject::Destroy);
}

void TutorialSpeechModal::Describe(Description<TutorialSpeechModal>& d) {
    d.Bases<Component>();
    d.Authored<&TutorialSpeechModal::titleLabel, &TutorialSpeechModal::messageLabel, &TutorialSpeechModal::scenePlace,
               &TutorialSpeechModal::nextSign, &TutorialSpeechModal::characterAnimatorPrefab,
               &TutorialSpeechModal::charactersPerSecond>();
    d.Injected(&TutorialSpeechModal::modal, &TutorialSpeechModal::container);
}

} // namespace Game::UI::Tutorial
