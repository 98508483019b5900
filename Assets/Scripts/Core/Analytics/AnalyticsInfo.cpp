#include "Core/Analytics/AnalyticsInfo.h"

#include "engine/runtime/Letters.h"

#include <algorithm>

namespace Core {

constexpr int SecondsOfADay = 86400;

std::string AnalyticsInfo::GetPropMoney(std::string_view currency) const {
    return propMoneyPrefix + "_" + Engine::ToLower(currency);
}

std::string AnalyticsInfo::GetPropMoneySpend(std::string_view currency) const {
    return GetPropMoney(currency) + "_spend";
}

const std::string& AnalyticsInfo::GetPropAds(AdsType adsType) const {
    switch (adsType) {
    case AdsType::Interstitial:
        return propAdsInterstitialCount;
    case AdsType::Rewarded:
        return propAdsRewardedCount;
    }
    throw std::invalid_argument("adsType: " + std::to_string(int(adsType)) + " is no kind of advertisement.");
}

void AnalyticsInfo::OnEnable() {
    propAppLifeTimeUnitRatio = std::clamp(propAppLifeTimeUnitRatio, 1, SecondsOfADay);
}

void AnalyticsInfo::Describe(Engine::Description<AnalyticsInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&AnalyticsInfo::numberProperties, &AnalyticsInfo::eventAppStart, &AnalyticsInfo::propAppSessionsCount,
               &AnalyticsInfo::propAppLifeTime, &AnalyticsInfo::propAppLifeTimeUnitRatio,
               &AnalyticsInfo::propMoneyPrefix, &AnalyticsInfo::logPropMoneyMax, &AnalyticsInfo::logPropMoneySpend,
               &AnalyticsInfo::propAdsInterstitialCount, &AnalyticsInfo::propAdsRewardedCount>();
}

} // namespace Core
