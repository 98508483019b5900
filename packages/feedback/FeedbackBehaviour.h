// What windows and buttons of files can ask of the FeedbackController.
#pragma once

#include "engine/scene/Operations.h"

namespace Korvane::Services {

// For a window that asks for a review.
class FeedbackBehaviour final : public Engine::Component {
public:
    // At the start: whether the player may be asked again.
    Engine::BoundEvent<bool> keepShowInitial;

    void KeepShow(bool show);
    void ShowReviewNativeOrStorePage();
    void ShowReviewStorePage();
    void SendReview(const std::string& message);
    void DestroySelf() { Object().Destroy(); }

    static void Describe(Engine::Description<FeedbackBehaviour>& d);

protected:
    void OnStart() override;
};

// For a button that opens one.
class FeedbackTrigger final : public Engine::Component {
public:
    void ShowReviewCustom();
    void ShowReviewNativeOrStorePage();

    static void Describe(Engine::Description<FeedbackTrigger>& d);
};

// Writes on the text of its object who asks, in the window for games that have none of their own.
class DebugFeedback final : public Engine::Component {
public:
    static void Describe(Engine::Description<DebugFeedback>& d);

protected:
    void OnStart() override;
};

// Makes this library's classes known to files.
void RegisterFeedback();

} // namespace Korvane::Services
