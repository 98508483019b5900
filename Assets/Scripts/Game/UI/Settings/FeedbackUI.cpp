#include "Game/UI/Settings/FeedbackUI.h"

#include "engine/canvas/Icon.h"
#include "engine/canvas/InputField.h"
#include "engine/runtime/Enum.h"
#include "engine/runtime/Letters.h"
#include "engine/runtime/Words.h"
#include "packages/feedback/FeedbackBehaviour.h"
#include "packages/feedback/FeedbackController.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using Korvane::Services::FeedbackBehaviour;
using Korvane::Services::FeedbackController;

constexpr char StoreName[] = "Google Play";
constexpr double KeyboardSeconds = 0.381966;
constexpr float BelowCounters = 118; // units from the upper edge of the screen

void FeedbackUI::OnCreate() {
    if (rateButton)
        rateButton->OnClick.AddListener(feedbackBehaviour.Get(), &FeedbackBehaviour::ShowReviewNativeOrStorePage);
}

void FeedbackUI::OnStart() {
    middle = panel->anchoredPosition.y;
    SetMode(initialMode);
    if (description)
        description->SetArgument(0, StoreName);
    reviewSubmit->SetInteractable(!Engine::IsBlank(reviewField->GetText()));
    reviewField->OnValueChanged.AddListener(
        this, [this](const std::string& text) { reviewSubmit->SetInteractable(!Engine::IsBlank(text)); });
    reviewField->OnEndEdit.AddListener(this, [this] { SetScreenKeyboard(false); });
}

void FeedbackUI::SetMode(Mode mode) {
    const Objects& shown = mode == Mode::Review ? reviewUI : mode == Mode::Finish ? finishUI : rateUsUI;
    for (const Objects* const objects : {&rateUsUI, &reviewUI, &finishUI})
        for (const auto& object : *objects)
            object->SetActive(false);
    for (const auto& object : shown)
        object->SetActive(true);
    // Ways that lead nowhere aren't offered.
    const auto* const feedback = FeedbackController::Instance();
    if (rateButton && feedback && feedback->StorePage().empty())
        rateButton->Object().SetActive(false);
    if (writeButton && feedback && feedback->ReviewMail().empty())
        writeButton->SetActive(false);

    if (icon)
        icon->SetName(mode == Mode::Review ? reviewIcon : mode == Mode::Finish ? finishIcon : reteUsIcon);
    const std::string key = "feedback_" + Engine::ToLower(Engine::EnumName(mode));
    Say(title, key + "_title");
    Say(description, key + "_desc");
}

void FeedbackUI::SendReview() {
    if (auto* const feedback = FeedbackController::Instance())
        feedback->SendReview(reviewField->GetText());
}

void FeedbackUI::SetStoreRate() {
    if (askAgain) {
        std::erase(rateUsUI, askAgain);
        askAgain->SetActive(false);
    }
    if (!rateButton)
        return;
    FeedbackBehaviour* const behaviour = feedbackBehaviour.Get();
    rateButton->OnClick.RemoveListener(behaviour, &FeedbackBehaviour::ShowReviewNativeOrStorePage);
    rateButton->OnClick.AddListener(behaviour, &FeedbackBehaviour::ShowReviewStorePage);
}

// It hangs below the counters then. Who taps a button has left the field: the button stays below his finger.
void FeedbackUI::SetScreenKeyboard(bool visible) {
    constexpr double TapSeconds = 0.25;
    const float end = visible ? 0 : 0.5f;
    movement.Kill();
    movement =
        Engine::Tween::Sequence(panel.Get())
            .AppendInterval(visible ? 0 : TapSeconds)
            .Append(Engine::Tween::Run(panel.Get(), KeyboardSeconds, [this, end, from = panel->pivot.y](float t) {
                        const float y = from + (end - from) * t;
                        panel->anchorMin.y = panel->anchorMax.y = panel->pivot.y = y;
                        panel->anchoredPosition.y = BelowCounters + (middle - BelowCounters) * 2 * y;
                    }).SetEase(Engine::Ease::InOutSine));
}

void FeedbackUI::Describe(Engine::Description<FeedbackUI>& d) {
    d.Bases<Component>();
    d.Authored<&FeedbackUI::panel, &FeedbackUI::icon, &FeedbackUI::title, &FeedbackUI::description,
               &FeedbackUI::initialMode, &FeedbackUI::rateUsUI, &FeedbackUI::reviewUI, &FeedbackUI::finishUI,
               &FeedbackUI::reteUsIcon, &FeedbackUI::reviewIcon, &FeedbackUI::finishIcon, &FeedbackUI::reviewField,
               &FeedbackUI::reviewSubmit, &FeedbackUI::rateButton, &FeedbackUI::writeButton, &FeedbackUI::askAgain,
               &FeedbackUI::feedbackBehaviour>();
}

} // namespace Game::UI
