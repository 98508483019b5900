// The game's way to show advertisements. It keeps them apart, leaves out those that the player got rid of, knows where
// in the game they are shown, and says of each rewarded video whether the reward was earned.
#pragma once

#include "Core/Ads/AdsInfo.h"
#include "Core/Ads/AdsSlot.h"
#include "Core/Controller.h"
#include "engine/runtime/DateTime.h"
#include "engine/runtime/Event.h"

#include <memory>
#include <set>
#include <string>
#include <vector>

namespace Korvane::Services {
class IKorvane;
}

namespace Core {

class AdsController : public Controller<AdsInfo, AdsSlot> {
public:
    AdsController(AdsInfo& info, AdsSlot& slot);

    // With the place that it is shown from.
    Engine::Event<std::string> OnInterstitialWillShow, OnRewardedVideoWillShow;
    // Also tells whether the reward was earned. Raised after the reactions of the one who showed it.
    Engine::Event<std::string, bool> OnRewardedVideoShowed;
    // Raised when IsRewardedVideoAvailable has changed.
    Engine::Event<> OnRewardedVideoAvailabled;

    // Set them to spare the player the advertisements.
    Korvane::Helpers::ReactiveValue<bool>& IsInterstitialBypass() const { return Slot().bypassInterstitial; }
    Korvane::Helpers::ReactiveValue<bool>& IsRewardedVideoBypass() const { return Slot().bypassRewarded; }

    // Does nothing while interstitials are bypassed, blocked or too close to each other.
    void ShowInterstitial();
    void BlockInterstitialTemporal(const std::string& blockerId) { temporalInterstitialBlockers.insert(blockerId); }
    // A whole cooldown follows.
    void UnblockInterstitialTemporal(const std::string& blockerId);
    // Counts the cooldown from now on, or from a later moment.
    void ResetInterstitialCooldown(Engine::TimeSpan add = {});

    bool IsRewardedVideoAvailable() const;
    // One of the two follows: at once when the video is bypassed or there is none, else after it was closed.
    void ShowRewardedVideo(const Engine::Callback<void()>& onSuccess, const Engine::Callback<void()>& onFail);

    // A place of the game, for analytics. The last one retained is the current one, until it is released.
    using Context = std::shared_ptr<const std::string>;
    Context RetainContext(std::string place);
    // Places are left in the opposite order; anything else is an error in the log and changes nothing.
    void ReleaseContext(const Context& context);
    std::string CurrentContextName() const;

private:
    struct RewardedVideo;
    Engine::Task<> FinishRewardedVideo(std::shared_ptr<RewardedVideo> video);
    void LogContexts() const;

    Korvane::Services::IKorvane& services;
    std::set<std::string> temporalInterstitialBlockers;
    double lastInterstitialShowTime = 0; // in real time
    std::vector<Context> contexts;
};

} // namespace Core
