#include "Core/Ads/AdsController.h"
#include "Core/Analytics/AnalyticsController.h"
#include "Core/Time/TimeController.h"
#include "Core/Time/TimeSlot.h"
#include "Core/Trade/TradeController.h"
#include "Core/Trade/TradeSlot.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Scope.h"

#include <gmock/gmock.h>

using namespace Core;

namespace {

// One run of the game on a saved record.
struct CountedRun {
    CountedRun(std::shared_ptr<AnalyticsInfo> info, AnalyticsSlot& slot) : info(std::move(info)), slot(slot) {
        tradeSlot->GetMoney("Soft").Set(100);
        analytics = Make();
    }
    std::shared_ptr<AnalyticsController> Make() {
        const auto made = Engine::Make<AnalyticsController>(*info, slot, *time, *trade, *ads);
        made->StartAsync(made->Lifetime()).Forget();
        return made;
    }
    static int Logged(const std::string& text) {
        return int(std::ranges::count_if(Engine::Log::Entries(), [&](const Engine::LogEntry& entry) {
            return entry.text.find(text) != std::string::npos;
        }));
    }

    Engine::Program program;
    std::shared_ptr<AnalyticsInfo> info;
    AnalyticsSlot& slot;
    Engine::Scope scope;
    std::shared_ptr<TimeInfo> timeInfo = Engine::Make<TimeInfo>();
    std::shared_ptr<TimeSlot> timeSlot = Engine::Make<TimeSlot>();
    std::shared_ptr<TradeInfo> tradeInfo = Engine::Make<TradeInfo>();
    std::shared_ptr<TradeSlot> tradeSlot = Engine::Make<TradeSlot>();
    std::shared_ptr<AdsInfo> adsInfo = Engine::Make<AdsInfo>();
    std::shared_ptr<AdsSlot> adsSlot = Engine::Make<AdsSlot>();
    std::shared_ptr<TimeController> time = Engine::Make<TimeController>(*timeInfo, *timeSlot);
    std::shared_ptr<TradeController> trade = Engine::Make<TradeController>(scope, *tradeInfo, *tradeSlot);
    std::shared_ptr<AdsController> ads = Engine::Make<AdsController>(*adsInfo, *adsSlot);
    std::shared_ptr<AnalyticsController> analytics;
};

} // namespace

TEST(Analytics, CountsSpendingAndFilms) {
    const auto info = Engine::Make<AnalyticsInfo>();
    info->logPropMoneyMax = info->logPropMoneySpend = true;
    AnalyticsSlot slot;
    CountedRun run(info, slot);
    for (const double balance : {70, 90, 85})
        run.tradeSlot->GetMoney("Soft").Set(balance);
    run.tradeSlot->GetMoney("Hard").Set(50); // a currency that is new
    run.tradeSlot->GetMoney("Hard").Set(20);
    EXPECT_EQ(run.analytics->Get("money_soft_spend"), 35);
    EXPECT_EQ(run.analytics->Get("money_soft_max"), 100);
    EXPECT_EQ(run.analytics->Get("money_hard_spend"), 30);

    run.ads->OnRewardedVideoShowed("Gift", false);
    EXPECT_FALSE(slot.numbers.Contains("ads_Rewarded_count"));
    run.ads->OnRewardedVideoShowed("Gift", true);
    run.ads->OnInterstitialWillShow("Map");
    EXPECT_EQ(run.analytics->Get(info->GetPropAds(AdsType::Rewarded)), 1);
    EXPECT_EQ(run.analytics->Get(info->GetPropAds(AdsType::Interstitial)), 1);
    EXPECT_THROW(info->GetPropAds(AdsType(7)), std::invalid_argument);
}

TEST(Analytics, CountsOneSessionARunAndTheTimePlayed) {
    const auto info = Engine::Make<AnalyticsInfo>();
    info->propAppLifeTimeUnitRatio = 60;
    AnalyticsSlot slot;
    Engine::DateTime firstSession;
    for (const int session : {1, 2}) {
        CountedRun run(info, slot);
        EXPECT_EQ(slot.firstSessionTime, firstSession) << "unknown until the clock is right, then it stays";
        run.analytics = run.Make(); // the logic was built anew in the same run
        EXPECT_EQ(slot.sessionsCount, session);
        run.program.Loop().Run(60.5);
        EXPECT_NEAR(run.analytics->Get("app_lifetime"), session, 0.02);
        firstSession = slot.firstSessionTime;
        EXPECT_NE(firstSession, Engine::DateTime());
        EXPECT_EQ(run.Logged("Event (forced) generated: app_start[(session, " + std::to_string(session)), 1);
    }
    slot.Reset(Korvane::Persistence::DataPriority::User);
    EXPECT_EQ(slot.sessionsCount, 2);
}

TEST(Analytics, BeginsWithTheDeclaredNumbers) {
    const auto info = Engine::Make<AnalyticsInfo>();
    info->numberProperties = {{"fame", true, 3, PropertyLifetime::Unlimited},
                              {"mood", true, 5, PropertyLifetime::Session},
                              {"weather", false, 7, PropertyLifetime::Session},
                              {"luck", false, 1, PropertyLifetime::Unlimited}};
    AnalyticsSlot slot;
    for (const double fame : {3, 4}) {
        CountedRun run(info, slot);
        EXPECT_EQ(run.analytics->Get("fame"), fame);
        EXPECT_EQ(run.analytics->Get("mood"), 5);
        run.analytics->Inc("fame");
        run.analytics->Dec("mood");
        EXPECT_EQ(run.Logged("Property 'luck' default value is not implemented"), 1);
    }
    EXPECT_FALSE(slot.numbers.Contains("weather"));
    EXPECT_FALSE(slot.numbers.Contains("luck"));
}

TEST(Analytics, KeepsTheHighestAndTheLowest) {
    AnalyticsSlot slot;
    CountedRun run(Engine::Make<AnalyticsInfo>(), slot);
    EXPECT_TRUE(run.analytics->Max("best", -5)) << "the first one counts";
    EXPECT_FALSE(run.analytics->Max("best", -5));
    EXPECT_FALSE(run.analytics->Min("best", -5));
    EXPECT_TRUE(run.analytics->Min("best", -6));
    EXPECT_EQ(run.analytics->Get("best"), -6);
    EXPECT_EQ(run.analytics->Get("unknown"), 0);
    EXPECT_FALSE(slot.numbers.Contains("unknown"));
}
