// The publisher's services as an object of the first scene. It outlives the scenes, starts the services and runs what
// other threads hand over.
#pragma once

#include "packages/helpers/Singletons/SingletonBehaviour.h"
#include "packages/publisher-services/Ads/AdsManager.h"

#include <mutex>

namespace Korvane::Services {

class KorvanePlugin final : public Helpers::SingletonBehaviour<KorvanePlugin>, public IKorvane {
public:
    bool IsSdkInited() const override { return isSdkInited; }
    Engine::SceneObject* GetSceneObject() override { return &Object(); }
    bool IsAdsInited() const override { return true; }
    void LoadRewarded() override { ads->LoadRewarded(); }
    bool IsRewardedVideoLoaded() const override { return ads->IsRewardedVideoLoaded(); }
    bool IsRewardedVideoShowing() const override { return ads->IsRewardedVideoShowing(); }
    void ShowRewardedVideoAd(Action onWatchCompleted, Action onClose) override {
        ads->ShowRewarded(onWatchCompleted, onClose);
    }
    void ExecuteWithDelay(double delay, Action callback) override;
    void ResetConsent() override;

    static void Describe(Engine::Description<KorvanePlugin>& d);

protected:
    void OnCreate() override;
    void OnLateFrame() override;

private:
    struct Execution {
        double delay;
        Action action;
    };
    Engine::Task<> Execute(Execution execution);

    std::mutex lock; // of the list below
    std::vector<Execution> pendingExecutions;
    bool isSdkInited = false;
    std::shared_ptr<AdsManager> ads = Engine::Make<AdsManager>();
};

// Makes this library's classes known to files.
void RegisterPublisherServices();

} // namespace Korvane::Services
