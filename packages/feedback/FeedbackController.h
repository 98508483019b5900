// Asks players what they think of the game, not too often, and sends their letters: to the analytics, and as a prepared
// mail. The addresses are settings of the run; whatever has none does nothing.
#pragma once

#include "engine/runtime/Json.h"
#include "engine/scene/Template.h"
#include "packages/helpers/Reactive/ReactivePlayerPref.h"
#include "packages/helpers/Singletons/SingletonBehaviour.h"

#include <deque>

namespace Korvane::Services {

class FeedbackController final : public Helpers::SingletonBehaviour<FeedbackController> {
public:
    // Shows the game's own window, in place of the template. It gets what the request brought along.
    Engine::Callback<void(Engine::Json)> ShowReviewCustomAction;
    // Whether the player may be asked again.
    Helpers::ReactivePlayerPrefBool KeepShow{"Feedback::KeepShow", true};

    // The player was asked a short while ago, in this run or an earlier one.
    bool IsCooldown() const;
    void SetCooldown(bool isCooldown);

    // A forced request is shown whatever the player wished, and whenever the last one was.
    void ShowReviewCustom(bool forced, const Engine::Json& userData = {});
    // Whether there was something to show.
    bool GetReviewView(const Engine::Json& userData);
    // Asks for a review within the game. No store offers one here, so the answer is false, at once.
    void ShowReviewNative(const std::function<void(bool)>& successReaction);
    void ShowReviewNativeOrCustom();
    void ShowReviewNativeOrStorePage();

    // Where players can give stars, and where their letters go; empty when there is no such address.
    static std::string StorePage();
    std::string ReviewMail() const;
    void ShowStorePage();
    void SendReview(const std::string& message);

    static void Describe(Engine::Description<FeedbackController>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    bool MayAsk() const;
    void KeepError(const Engine::LogEntry& entry);

    double startupCooldownSeconds = 60; // within one run
    double reshowCooldownSeconds = 86400;
    Engine::Template reviewTemplate;
    int logMax = 0; // how many of the latest errors go along with a letter
    std::string reviewAnalyticsEvent = "feedback", reviewEmail;

    Helpers::ReactivePlayerPrefDateTime blockUntil{"Feedback::BlockUntil", {}};
    double availableShowTime = 0;
    std::deque<std::string> errorsLog;
};

} // namespace Korvane::Services
