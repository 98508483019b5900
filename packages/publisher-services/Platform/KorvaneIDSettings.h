// What the game is known by at advertising and analytics services.
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/runtime/OrderedMap.h"

namespace Korvane::Services {

enum class TokenType {
    Amplitude,
    Kochava_appGUID_EngineEditor,
    Kochava_appGUID_iOS,
    Kochava_appGUID_Android,
    Kochava_appGUID_WindowsPC,
    Kochava_appGUID_Linux,
    Kochava_appGUID_WebGL,
    Kochava_partnerName,
    AdMob_Banner,
    AdMob_Interstitial,
    AdMob_Rewarded,
    Engine,
    Korvane_Token,
    Adcolony_app_id,
    Adcolony_interstitial,
    Adcolony_rewarded,
    Vungle_app_id,
    Vungle_interstitial,
    Vungle_rewarded,
    Facebook_app_id,
    Facebook_banner,
    Facebook_interstitial,
    Chartboost_app_id,
    Chartboost_app_secret,
    App_version,
    Queue_interstitial,
    Queue_banner,
    Queue_rewarded,
    Tapjoy_app_id,
    Tapjoy_rewarded_id,
    Ironsource_appkey,
    Appnext_interstitial_id,
    Appnext_rewarded_id,
    Queue_rewarded_for_fill,
    Queue_interstitial_for_fill,
    Queue_banner_for_fill,
    Queue_native,
    AdMob_Native,
    Admob_app_id,
    Mopub_interstitial,
    Mopub_rewarded,
    Tenjin,
    AppsFlyer_key,
    AppsFlyer_dev,
    Amplitude_platform,
    AdMob_Interstitial_Main,
    AdMob_Rewarded_Main,
    AppMetrica_Key,
    AdMob_Banner_Main,
    Amplitude_platform_test,
    Facebook_client_token,
    Applovin_interstitial,
    Applovin_rewarded,
    Yandex_interstitial,
    Yandex_rewarded,
    Adjust_app_token,
    Adjust_signature,
    Adjust_events,
    Amplitude_countries,
    Applovin_banner,
    Applovin_interstitial_alter,
    Applovin_rewarded_alter,
    Applovin_banner_alter
};

// Where a build of the game is sold.
enum class PlatformType { Unknown, GooglePlay, AppStore, Amazon };

// Resources/KorvaneIDSettings.json, written by the publisher's tools.
class KorvaneIDSettings final : public Engine::Asset {
public:
    using Tokens = Engine::OrderedMap<std::string, Engine::Json>; // by the names above in lower case
    struct BundleData {
        std::string bundle, platform; // the application's id there; "google_play", "appstore", "amazon"
        Tokens params;

        PlatformType Type() const;
        void Validate();
        static void Describe(Engine::Description<BundleData>& d);
    };

    std::vector<BundleData> platforms;
    Tokens params;     // of all platforms
    std::string error; // why the tools had none

    static void Describe(Engine::Description<KorvaneIDSettings>& d);
};

// That table as the run uses it. One that can't be read is logged and counts as empty: whoever finds no id stays away.
class TokenInformation {
public:
    TokenInformation() { Read(); }
    void Read();

    // This platform's value, or else the one that all share; empty when there is neither.
    std::string GetTokenByName(std::string_view name) const;

private:
    std::shared_ptr<const KorvaneIDSettings> table;
};

namespace KorvaneIDChecker {

std::string GetTokenByType(TokenType type);

} // namespace KorvaneIDChecker
} // namespace Korvane::Services
