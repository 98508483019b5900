#include "packages/publisher-services/Ads/AdsManager.h"

#include "engine/device/Journal.h"
#include "engine/runtime/Program.h"
#include "packages/publisher-services/Ads/Film.h"

namespace Korvane::Services {

using namespace Engine;

// What a network needs to find a video.
constexpr double SecondsToLoad = 1;

static void Note(std::string_view request) {
    Program::Part<Journal>().Write("Ads", {{"request", request}});
}

static void Call(const IKorvane::Action& action) {
    if (action)
        action();
}

void AdsManager::LoadRewarded() {
    if (rewarded == State::None)
        Load().Forget();
}

Task<> AdsManager::Load() {
    rewarded = State::Loading;
    Note("LoadRewarded");
    co_await Delay(SecondsToLoad, Clock::Unscaled);
    rewarded = State::Loaded;
    OnRewardedAdsLoaded();
}

void AdsManager::ShowRewarded(const IKorvane::Action& onComplete, const IKorvane::Action& onClose) {
    Note("ShowRewarded");
    if (rewarded != State::Loaded) {
        Log::Warning("There is no rewarded video to show.");
        return CallLater(onClose).Forget();
    }
    try {
        Film& film = Film::Show();
        rewarded = State::Showing;
        film.OnReward.AddListener(this, [onComplete] {
            Note("Reward");
            Call(onComplete);
        });
        film.OnClose.AddListener(this, [this, onClose] {
            LoadNext();
            Call(onClose);
        });
    } catch (const std::exception& failure) {
        Log::Exception(failure, "The rewarded video can't be shown");
        LoadNext();
        CallLater(onClose).Forget();
    }
}

void AdsManager::LoadNext() {
    rewarded = State::None;
    LoadRewarded();
}

Task<> AdsManager::CallLater(IKorvane::Action action) {
    co_await NextFrame();
    Call(action);
}

} // namespace Korvane::Services
