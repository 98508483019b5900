// Under which names the player's numbers are counted.
#pragma once

#include "Core/Ads/AdsInfo.h"

#include <string>
#include <vector>

namespace Core {

// Whether a number lasts, or begins anew whenever the game is started.
enum class PropertyLifetime { Unlimited = 0, Session = 1 };

// A number that is there from the start.
template <class T>
struct PropertyInfo {
    std::string name;
    bool tracked = false; // whether it is kept in the save
    T defaultValue{};
    PropertyLifetime lifetime = PropertyLifetime::Unlimited;

    static void Describe(Engine::Description<PropertyInfo>& d) {
        d.template Authored<&PropertyInfo::name, &PropertyInfo::tracked, &PropertyInfo::lifetime>();
        d.Authored("default", &PropertyInfo::defaultValue);
    }
};

class AnalyticsInfo : public Engine::Asset {
public:
    std::vector<PropertyInfo<double>> numberProperties;
    std::string eventAppStart = "app_start";
    std::string propAppSessionsCount = "app_sessions_count";
    std::string propAppLifeTime = "app_lifetime";
    int propAppLifeTimeUnitRatio = 1; // seconds in a unit of the lifetime, up to a day
    std::string propMoneyPrefix = "money";
    bool logPropMoneyMax = false;   // whether the highest balances are kept
    bool logPropMoneySpend = false; // whether spending is added up
    std::string propAdsInterstitialCount = "ads_Interstitial_count";
    std::string propAdsRewardedCount = "ads_Rewarded_count";

    // The names of a currency's balance and of what was spent of it: "money_soft", "money_soft_spend".
    std::string GetPropMoney(std::string_view currency) const;
    std::string GetPropMoneySpend(std::string_view currency) const;
    // Throws std::invalid_argument for what is no kind of advertisement.
    const std::string& GetPropAds(AdsType adsType) const;

    static void Describe(Engine::Description<AnalyticsInfo>& d);

protected:
    void OnEnable() override;
};

} // namespace Core
