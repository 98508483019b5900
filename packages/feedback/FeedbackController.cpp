/*
 * Decides when a player may be asked for a review and passes on what they write. A request that
 * isn't forced must pass MayAsk, then GetReviewView puts up a window, and ShowReviewCustom starts
 * the cooldown once that worked. The native request answers its callback before it returns, so the
 * fallbacks run within the same call. While the component is enabled, KeepError gathers errors,
 * which SendReview copies into the analytics event.
 */
#include "packages/feedback/FeedbackController.h"

#include "engine/device/Cipher.h"
#include "engine/device/Computer.h"
#include "engine/device/Device.h"
#include "engine/runtime/Address.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Settings.h"
#include "engine/runtime/Words.h"
#include "packages/publisher-services/IKorvane.h"
#include "packages/publisher-services/KorvaneLocator.h"

namespace Korvane::Services {

using namespace Engine;

static double SecondsOfRun() {
    return FrameLoop::Current().Now(Clock::Unscaled);
}

// Either limit is enough to hold a request back: the first counts seconds of this run, the second
// is a saved date that outlasts it.
bool FeedbackController::IsCooldown() const {
    return SecondsOfRun() < availableShowTime || DateTime::UtcNow() < blockUntil.Value();
}

// Moves both limits together. With the default 60 and 86400, a window shown at second 100 sets
// them to second 160 of this run and to 24 hours from now.
void FeedbackController::SetCooldown(bool isCooldown) {
    availableShowTime = isCooldown ? SecondsOfRun() + startupCooldownSeconds : 0;
    blockUntil.Set(isCooldown ? DateTime::UtcNow() + TimeSpan::FromSeconds(reshowCooldownSeconds) : DateTime());
}

bool FeedbackController::MayAsk() const {
    if (!KeepShow)
        Log::Info("FeedbackController: show is skipped");
    else if (IsCooldown())
        Log::Info("FeedbackController: show is under cooldown");
    else
        return true;
    return false;
}

void FeedbackController::ShowReviewCustom(bool forced, const Json& userData) {
    // A forced request skips MayAsk but still starts the cooldown. When there was nothing to show,
    // the cooldown stays as it was.
    if ((forced || MayAsk()) && GetReviewView(userData))
        SetCooldown(true);
}

bool FeedbackController::GetReviewView(const Json& userData) {
    // The game's own action wins over the template, and only the action receives userData.
    if (ShowReviewCustomAction.IsAlive())
        ShowReviewCustomAction(userData);
    else if (reviewTemplate)
        reviewTemplate.Make(Scenes::Current().Lasting());
    else {
        Log::Error("FeedbackController: Prefab is missing and no custom action is set");
        return false;
    }
    return true;
}

void FeedbackController::ShowReviewNative(const std::function<void(bool)>& successReaction) {
    if (successReaction)
        successReaction(false);
}

void FeedbackController::ShowReviewNativeOrCustom() {
    if (MayAsk())
        ShowReviewNative([this](bool isShown) {
            if (!isShown)
                ShowReviewCustom(false);
        });
}

// Goes past MayAsk and leaves the cooldown alone, so a recent request doesn't hold it back.
void FeedbackController::ShowReviewNativeOrStorePage() {
    ShowReviewNative([this](bool isShown) {
        if (!isShown)
            ShowStorePage();
    });
}

std::string FeedbackController::StorePage() {
    return Settings::Address("storePage");
}

std::string FeedbackController::ReviewMail() const {
    return Settings::MailAddress("reviewMail", reviewEmail);
}

void FeedbackController::ShowStorePage() {
    if (const std::string page = StorePage(); !page.empty())
        Program::Part<Device>().OpenLink(page);
}

void FeedbackController::SendReview(const std::string& message) {
    const Computer& computer = Program::Part<Computer>();
    const ProgramOptions& program = Program::Current().Options();
    // No computer tells how much memory its graphics have.
    const std::string device = Format("CPU:{0}x{1}@{2}\nRAM+V:{3}+0\n", computer.processor, computer.processors,
                                      computer.megahertz, computer.memory);
    // This comes before the mail address is looked up, so a run without one still sends the event.
    // A blank event name turns it off.
    if (!IsBlank(reviewAnalyticsEvent)) {
        AnalyticsProperties properties;
        properties["message"] = message;
        properties["metadata"] = device;
        properties["log"] = std::vector<std::string>(errorsLog.begin(), errorsLog.end());
        KorvaneLocator::GetPlugin().SendEvent(reviewAnalyticsEvent, properties, {});
    }
    const std::string mail = ReviewMail();
    if (mail.empty())
        return;
    const std::string subject = Format("Feedback {0} v{1} (Linux)", program.applicationId, program.version);
    // Product analytics know no computer by an id.
    const std::string body = message + "\n\nDebug data:\n" + ToBase64(device + "Amplitude:\n");
    // Subject and body are escaped because a raw & in the player's text would end the body field
    // early.
    Program::Part<Device>().OpenLink("mailto:" + mail + "?subject=" + EscapeForAddress(subject) +
                                     "&body=" + EscapeForAddress(body));
}

void FeedbackController::OnEnable() {
    if (logMax > 0)
        Log::OnMessage().AddListener(this, &FeedbackController::KeepError);
}

void FeedbackController::OnDisable() {
    Log::OnMessage().RemoveListener(this, &FeedbackController::KeepError);
}

void FeedbackController::KeepError(const LogEntry& entry) {
    if (entry.level != LogLevel::Error)
        return;
    errorsLog.push_back(entry.text);
    // Each call adds one entry, so dropping one is enough: with logMax 3, the fourth error pushes
    // out the first.
    if (int(errorsLog.size()) > logMax)
        errorsLog.pop_front();
}

void FeedbackController::Describe(Description<FeedbackController>& d) {
    d.Bases<Component>();
    d.Authored<&FeedbackController::startupCooldownSeconds, &FeedbackController::reshowCooldownSeconds,
               &FeedbackController::reviewTemplate, &FeedbackController::logMax,
               &FeedbackController::reviewAnalyticsEvent, &FeedbackController::reviewEmail>();
}

} // namespace Korvane::Services
