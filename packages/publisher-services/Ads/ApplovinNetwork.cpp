#include "packages/publisher-services/Ads/ApplovinNetwork.h"

#include "engine/device/Screen.h"
#include "engine/runtime/Enum.h"
#include "engine/runtime/Json.h"
#include "engine/runtime/Letters.h"
#include "engine/runtime/Program.h"
#include "packages/publisher-services/IKorvane.h"
#include "packages/publisher-services/KorvaneLocator.h"
#include "packages/publisher-services/Platform/KorvaneIDSettings.h"

namespace Korvane::Services {

using namespace Engine;

constexpr double SecondsUntilNextTry = 30;
constexpr char NetworkName[] = "films"; // who fills the advertisements

static void Tell(const std::string& message) {
    Log::Info("SDK Applovin: " + message);
}

static double Now() {
    return FrameLoop::Current().Now(Clock::Unscaled);
}

ApplovinNetwork::ApplovinNetwork() : client(Program::Part<MediationClient>()) {
    client.OnLoaded.AddListener(this, &ApplovinNetwork::OnLoaded);
    client.OnLoadFailed.AddListener(this, &ApplovinNetwork::OnLoadFailed);
    client.OnHidden.AddListener(this, &ApplovinNetwork::OnGone);
    client.OnDisplayFailed.AddListener(this, &ApplovinNetwork::OnGone);
    client.OnRevenuePaid.AddListener(this, &ApplovinNetwork::OnRevenuePaid);
    client.OnRewardReceived.AddListener(this, [this] {
        Tell("Rewarded video completed, give rewards.");
        onComplete();
    });
}

void ApplovinNetwork::Init(Kind kind, bool useAlternativeId) {
    const std::string name = "applovin_" + ToLower(EnumName(kind));
    const auto& ids = Program::Part<TokenInformation>();
    const std::string alternative = useAlternativeId ? ids.GetTokenByName(name + "_alter") : "";
    Of(kind).id = alternative.empty() ? ids.GetTokenByName(name) : alternative;
}

void ApplovinNetwork::OnInitRewarded(AdAction newOnComplete, AdAction onClose, AdAction newOnLoaded,
                                     bool useAlternativeIds) {
    Init(Kind::Rewarded, useAlternativeIds);
    Of(Kind::Rewarded).onClose = std::move(onClose);
    onComplete = std::move(newOnComplete);
    onRewardedLoaded = std::move(newOnLoaded);
}

void ApplovinNetwork::InitApplovin() {
    if (state != SdkState::None)
        return;
    state = SdkState::Starting;
    Log::Info("Begin init AppLovin...");
    client.OnInitialized.AddListenerOnce(this, [this] {
        Log::Info("AppLovin was inited.");
        state = SdkState::Ready;
        for (const Kind kind : {Kind::Interstitial, Kind::Rewarded})
            if (Of(kind).isRequested)
                TryLoad(kind);
        if (Of(Kind::Banner).isRequested)
            CreateBanner();
    });
    client.Initialize();
}

void ApplovinNetwork::Request(Kind kind) {
    Of(kind).isRequested = true;
    if (state == SdkState::Ready)
        TryLoad(kind);
    else
        InitApplovin();
}

void ApplovinNetwork::TryLoad(Kind kind) {
    Unit& unit = Of(kind);
    if (unit.id.empty() || unit.isLoading || client.IsReady(kind))
        return;
    const std::string message = "Begin load Applovin " + ToLower(EnumName(kind)) + "...";
    kind == Kind::Rewarded ? Tell(message) : Log::Info(message);
    unit.isLoading = true;
    unit.beganLoadingAt = Now();
    client.Load(kind, unit.id);
}

void ApplovinNetwork::OnLoaded(Kind kind) {
    Tell(std::string(EnumName(kind)) + " ad loaded (" + NetworkName + ")");
    Of(kind).isLoading = false;
    Of(kind).adapter = NetworkName;
    Of(kind).loadTime = float(Now() - Of(kind).beganLoadingAt);
    if (kind == Kind::Rewarded)
        onRewardedLoaded();
}

void ApplovinNetwork::OnLoadFailed(Kind kind, const std::string& problem) {
    Tell(std::string(EnumName(kind)) + " ad not loaded: " + problem);
    Of(kind).isLoading = false;
    KorvaneLocator::GetPlugin().ExecuteWithDelay(SecondsUntilNextTry, [this, kind] { TryLoad(kind); });
}

// Also what could not be shown: somebody may wait for its end.
void ApplovinNetwork::OnGone(Kind kind) {
    TryLoad(kind);
    Of(kind).onClose();
}

void ApplovinNetwork::ShowInterstitial(const AdAction& onClose) {
    Of(Kind::Interstitial).onClose = onClose;
    if (IsInterstitialReady())
        client.Show(Kind::Interstitial);
}

void ApplovinNetwork::ShowRewarded() {
    if (IsRewardedReady())
        client.Show(Kind::Rewarded);
}

void ApplovinNetwork::OnLoadBanner(bool positionAtBottom) {
    Unit& banner = Of(Kind::Banner);
    if (banner.id.empty())
        return;
    banner.isRequested = true;
    isBannerAtBottom = positionAtBottom;
    if (state == SdkState::Ready)
        CreateBanner();
    else
        InitApplovin();
}

void ApplovinNetwork::CreateBanner() {
    client.ShowBanner(isBannerAtBottom);
}

void ApplovinNetwork::OnHideBanner() {
    if (std::exchange(Of(Kind::Banner).isRequested, false) && state == SdkState::Ready)
        client.HideBanner();
}

// Banners are 50 units high, on wide screens 90; an inch has 160 units.
float ApplovinNetwork::GetBannerHeightInPixels() const {
    if (Of(Kind::Banner).id.empty())
        return 0;
    const auto& screen = Program::Part<Screen>();
    const float pixelsPerUnit = screen.DotsPerInch() / 160;
    return (720 * pixelsPerUnit >= screen.Size().x ? 50 : 90) * pixelsPerUnit;
}

void ApplovinNetwork::OnRevenuePaid(Kind kind, double revenue) {
    const std::string placement = "af_" + ToLower(EnumName(kind));
    const Json data = Json::Object{{"placement", placement}, {"revenue", revenue}, {"network", NetworkName}};
    KorvaneLocator::GetPlugin().CallOnImpressionDataUpdate({.adUnitFormat = placement,
                                                            .networkName = std::string("al-") + NetworkName,
                                                            .revenue = revenue,
                                                            .currency = "USD",
                                                            .title = placement,
                                                            .fullJson = data.Dump(),
                                                            .loadTime = kind == Kind::Banner ? -1 : Of(kind).loadTime});
}

} // namespace Korvane::Services
