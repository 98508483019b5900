// Keeps a rewarded video ready and shows it. Every request is noted in the program's journal.
#pragma once

#include "packages/publisher-services/IKorvane.h"

namespace Korvane::Services {

class Film;

class AdsManager : public Engine::Trackable {
public:
    Engine::Event<> OnRewardedAdsLoaded;

    // Does nothing while one is ready or on its way.
    void LoadRewarded();
    bool IsRewardedVideoLoaded() const { return rewarded == State::Loaded; }
    bool IsRewardedVideoShowing() const { return rewarded == State::Showing; }
    // The second one always follows, also when the video can't be shown; the next video is on its way then.
    void ShowRewarded(const IKorvane::Action& onComplete, const IKorvane::Action& onClose);

private:
    enum class State { None, Loading, Loaded, Showing };

    Engine::Task<> Load();
    void LoadNext();
    Engine::Task<> CallLater(IKorvane::Action action);

    State rewarded = State::None;
};

} // namespace Korvane::Services
