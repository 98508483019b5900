#include "Core/Ads/AdsController.h"

#include "engine/runtime/Format.h"
#include "engine/runtime/FrameLoop.h"
#include "packages/publisher-services/IKorvane.h"
#include "packages/publisher-services/KorvaneLocator.h"

namespace Core {

using Engine::Callback;

// An interstitial that was asked for keeps the next one away for longer, whether it came or not.
constexpr auto AfterAttempt = Engine::TimeSpan(0, 0, 30);
// Some networks report the reward only after the video was closed.
constexpr double SecondsForLateReward = 1;

static double Now() {
    return Engine::FrameLoop::Current().Now(Engine::Clock::Unscaled);
}

struct AdsController::RewardedVideo {
    std::string place;
    Callback<void()> onSuccess, onFail;
    bool success = false;
};

AdsController::AdsController(AdsInfo& info, AdsSlot& slot)
    : Controller(info, slot), services(Korvane::Services::KorvaneLocator::GetPlugin()) {
    services.OnRewardedAdsLoaded.AddListener(this, [this] { OnRewardedVideoAvailabled(); });
}

void AdsController::ShowInterstitial() {
    if (IsInterstitialBypass() || !temporalInterstitialBlockers.empty())
        return Log("Interstitial Ads is bypassed");
    const double cooldown = Info().interstitialCooldown;
    const double rest = lastInterstitialShowTime + cooldown - Now();
    if (rest > 0)
        return Log(Engine::Format("Interstitial Ads is skipped due to cooldown, rest={0:F1}s/{1:F1}s", rest, cooldown));

    const std::string place = CurrentContextName();
    Log("Interstitial is going to show at '" + place + "'");
    if (services.IsInterstitialLoaded()) {
        OnInterstitialWillShow(place);
        services.ShowInterstitial(Callback<void()>(this, [this] { ResetInterstitialCooldown(); }));
    }
    ResetInterstitialCooldown(AfterAttempt);
}

void AdsController::UnblockInterstitialTemporal(const std::string& blockerId) {
    temporalInterstitialBlockers.erase(blockerId);
    ResetInterstitialCooldown();
}

void AdsController::ResetInterstitialCooldown(Engine::TimeSpan add) {
    lastInterstitialShowTime = Now() + add.TotalSeconds();
}

bool AdsController::IsRewardedVideoAvailable() const {
    return services.IsRewardedVideoLoaded();
}

void AdsController::ShowRewardedVideo(const Callback<void()>& onSuccess, const Callback<void()>& onFail) {
    if (IsRewardedVideoBypass())
        return onSuccess();
    const std::string place = CurrentContextName();
    Log("Rewarded is going to show at '" + place + "'");
    if (!services.IsRewardedVideoLoaded())
        return onFail();
    OnRewardedVideoWillShow(place);
    const auto video = std::make_shared<RewardedVideo>(RewardedVideo{place, onSuccess, onFail});
    services.ShowRewardedVideoAd(Callback<void()>(this, [video] { video->success = true; }),
                                 Callback<void()>(this, [this, video] { FinishRewardedVideo(video).Forget(); }));
    OnRewardedVideoAvailabled(); // the one that was loaded is gone
}

Engine::Task<> AdsController::FinishRewardedVideo(std::shared_ptr<RewardedVideo> video) {
    const double latest = Now() + SecondsForLateReward;
    if (!video->success)
        co_await Engine::Until([&] { return video->success || Now() >= latest; });
    if (Info().rewardedVideoResetsInterstitialCooldown)
        ResetInterstitialCooldown();
    (video->success ? video->onSuccess : video->onFail)();
    OnRewardedVideoShowed(video->place, video->success);
}

std::string AdsController::CurrentContextName() const {
    return contexts.empty() || contexts.back()->empty() ? "Unknown" : *contexts.back();
}

AdsController::Context AdsController::RetainContext(std::string place) {
    contexts.push_back(std::make_shared<const std::string>(std::move(place)));
    LogContexts();
    return contexts.back();
}

void AdsController::ReleaseContext(const Context& context) {
    if (contexts.empty())
        return Error("Already no contexts while removing '" + *context + "'");
    if (contexts.back() != context)
        return Error("Top context is '" + *contexts.back() + "' while removing '" + *context + "'");
    contexts.pop_back();
    LogContexts();
}

void AdsController::LogContexts() const {
    std::string names;
    for (auto context = contexts.rbegin(); context != contexts.rend(); ++context)
        names.append(names.empty() ? "" : "/").append(**context);
    Log("Context is changed to '" + names + "'");
}

void AdsInfo::Describe(Engine::Description<AdsInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&AdsInfo::interstitialCooldown, &AdsInfo::rewardedVideoResetsInterstitialCooldown>();
}

} // namespace Core
