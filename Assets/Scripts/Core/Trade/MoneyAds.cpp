#include "Core/Trade/MoneyAds.h"

#include "Core/Ads/AdsController.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Words.h"
#include "packages/localization/Localizator.h"

namespace Core {

void MoneyAds::SetAmount(double newAmount) {
    Engine::Log::Warning(Engine::Format("Trying to set value {0} to {1}", newAmount, "MoneyAds"));
}
std::string MoneyAds::Formatted() const {
    const bool isBypassed = ads && ads->IsRewardedVideoBypass();
    return Engine::Format("<style={0}>{1}</style>", isBypassed ? "AdsBypass" : "Ads",
                          Korvane::Localization::Localizator::Get(isBypassed ? "MoneyAds_AdsBypass" : "MoneyAds"));
}
void MoneyAds::Describe(Engine::Description<MoneyAds>& d) {
    d.Bases<IMoney>();
    d.Authored<&MoneyAds::context>();
    d.Injected(&MoneyAds::ads, false);
}

Engine::EventBase* TraderAds::OnChanged() {
    return &ads->OnRewardedVideoAvailabled;
}
bool TraderAds::CanPay(const Money&) {
    return ads->IsRewardedVideoBypass() || ads->IsRewardedVideoAvailable();
}

void TraderAds::Pay(const Money& price, const std::shared_ptr<TradeReactionBuilder>& outcome) {
    // The last video may be closed and still wait for its reward: nobody is at its place any more.
    Leave(lastPlace);
    const auto* const video = dynamic_cast<const MoneyAds*>(price.get());
    if (video && !Engine::IsBlank(video->Context()))
        lastPlace = ads->RetainContext(video->Context());
    const auto leave = [this, place = lastPlace] { Leave(place); };
    const auto succeed = [leave, outcome] {
        leave();
        outcome->SetResult(true);
    };
    const auto fail = [this, leave, outcome] {
        leave();
        Fail(outcome).Forget();
    };
    ads->ShowRewardedVideo({this, succeed}, {this, fail});
}

void TraderAds::Leave(const std::weak_ptr<const std::string>& place) {
    if (const AdsController::Context retained = place.lock())
        ads->ReleaseContext(retained);
}

Engine::Task<> TraderAds::Fail(std::shared_ptr<TradeReactionBuilder> outcome) {
    co_await Engine::Delay(1, Engine::Clock::Unscaled);
    outcome->SetResult(false);
}

void TraderAds::Describe(Engine::Description<TraderAds>& d) {
    d.Bases<ITrader>();
    d.Injected(&TraderAds::ads);
}

} // namespace Core
