/*
 * Lets components of the scene reach the feedback controller: each call looks up the current
 * controller, passes the request on and does nothing if there is none. No component here keeps a
 * pointer to it or a state of the feedback. RegisterFeedback makes the classes and their
 * operations known by name, and DebugFeedback fills a text with the names from the program's
 * options.
 */
#include "packages/feedback/FeedbackBehaviour.h"

#include "engine/canvas/Text.h"
#include "packages/feedback/FeedbackController.h"

namespace Korvane::Services {

using namespace Engine;

// While the player leaves there is no controller any more, and nothing is asked of it.
template <class Action>
static void Ask(Action action) {
    // Looked up anew for each request, so a controller that has gone is never used.
    if (auto* const controller = FeedbackController::Instance())
        action(*controller);
}

void FeedbackBehaviour::OnStart() {
    // Passes on the value as it stands at the start, once; later changes aren't followed here.
    Ask([this](auto& controller) { keepShowInitial(controller.KeepShow); });
}

void FeedbackBehaviour::KeepShow(bool show) {
    Ask([show](auto& controller) { controller.KeepShow.Set(show); });
}

void FeedbackBehaviour::ShowReviewNativeOrStorePage() {
    Ask([](auto& controller) { controller.ShowReviewNativeOrStorePage(); });
}

void FeedbackBehaviour::ShowReviewStorePage() {
    Ask([](auto& controller) { controller.ShowStorePage(); });
}

void FeedbackBehaviour::SendReview(const std::string& message) {
    // Capturing the message by reference is enough, because Ask runs the action before it returns.
    Ask([&](auto& controller) { controller.SendReview(message); });
}

void FeedbackTrigger::ShowReviewCustom() {
    Ask([](auto& controller) { controller.ShowReviewCustom(false); });
}

void FeedbackTrigger::ShowReviewNativeOrStorePage() {
    Ask([](auto& controller) { controller.ShowReviewNativeOrStorePage(); });
}

void DebugFeedback::OnStart() {
    const ProgramOptions& program = Program::Current().Options();
    // Without a Text on the same object nothing is shown.
    if (Text* const text = Object().Get<Text>())
        text->SetText("Please, review our <b>" + program.product + "\n" + program.company +
                      "</b> will carefully put it into /dev/null");
}

void FeedbackBehaviour::Describe(Description<FeedbackBehaviour>& d) {
    d.Bases<Component>();
    d.Authored<&FeedbackBehaviour::keepShowInitial>();
}

void FeedbackTrigger::Describe(Description<FeedbackTrigger>& d) {
    d.Bases<Component>();
}

void DebugFeedback::Describe(Description<DebugFeedback>& d) {
    d.Bases<Component>();
}

void RegisterFeedback() {
    Class::Register<FeedbackController, FeedbackBehaviour, FeedbackTrigger, DebugFeedback>();
    // The names are plain strings: renaming a method leaves its operation's name as it was. Two
    // classes may share one, as ShowReviewNativeOrStorePage does.
    Operations::Register("KeepShow", &FeedbackBehaviour::KeepShow);
    Operations::Register("ShowReviewNativeOrStorePage", &FeedbackBehaviour::ShowReviewNativeOrStorePage);
    Operations::Register("ShowReviewStorePage", &FeedbackBehaviour::ShowReviewStorePage);
    Operations::Register("SendReview", &FeedbackBehaviour::SendReview);
    Operations::Register("DestroySelf", &FeedbackBehaviour::DestroySelf);
    Operations::Register("ShowReviewCustom", &FeedbackTrigger::ShowReviewCustom);
    Operations::Register("ShowReviewNativeOrStorePage", &FeedbackTrigger::ShowReviewNativeOrStorePage);
}

} // namespace Korvane::Services
