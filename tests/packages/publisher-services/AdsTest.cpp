/*
 * Plays advertisements against a simulated clock and checks when they load, close, pay and fail. A
 * test usually writes a player's files, starts the services through ServicesRun, asks the plugin
 * for an advertisement and lets seconds pass with Run. Results are read from callbacks, from the
 * plugin's Is...Loaded answers or from the "Ads" journal. Time moves only when a test runs it, so
 * the lengths given to Run are part of what is tested.
 */
#include "engine/device/Screen.h"
#include "packages/publisher-services/Ads/Film.h"
#include "packages/publisher-services/Ads/MediationClient.h"
#include "tests/packages/publisher-services/ServicesRun.h"

using namespace Engine;
using namespace Korvane::Services;

static constexpr char AllKinds[] =
    R"({"applovin_rewarded": "films", "applovin_interstitial": "posters", "applovin_banner": "flags"})";

// The calls to show come at 0, 29 and 31 seconds. Only two closings are counted at the end, so the
// call at 29 seconds must neither show a poster nor call back later.
TEST(Ads, InterstitialsKeepTheirDistance) {
    const Player player;
    player.SetIds(AllKinds);
    ServicesRun run(player);
    KorvanePlugin& services = run.Start();
    int closed = 0;
    const auto show = [&] { services.ShowInterstitial([&] { closed++; }); };
    ASSERT_TRUE(services.IsInterstitialLoaded());
    show();
    EXPECT_EQ(closed, 0) << "not before it is shown";
    run.Run(29);
    show();
    EXPECT_EQ(closed, 1);
    run.Run(2);
    show();
    run.Run(0.1);
    EXPECT_EQ(closed, 2);
    run.Run(60);
    // Switching advertisements off stops interstitials even when a load is asked for outright, but
    // leaves rewarded videos available.
    services.DisableAds();
    services.LoadInterstitial();
    EXPECT_FALSE(services.IsInterstitialLoaded());
    EXPECT_TRUE(services.IsRewardedVideoLoaded());
}

TEST(Ads, AVideoWhoseEndIsNeverReportedBlocksTheOthersForAMinute) {
    const Player player;
    player.Write("Templates/Ads/Film.json", R"({"name": "Film", "Film": {"seconds": 3}})");
    ServicesRun run(player);
    KorvanePlugin& services = run.Start();
    int ends = 0;
    services.ShowRewardedVideoAd({}, [&] { ends++; });
    // With the film's object gone, nothing is left to report its end. At 59 seconds the plugin
    // must still be blocked; by 59 + 3 = 62 it must have called the closing callback itself, once,
    // and have another video ready.
    Scenes::Current().FindFirst<Film>()->Object().Destroy();
    run.Run(59);
    EXPECT_FALSE(services.IsRewardedVideoLoaded());
    EXPECT_EQ(ends, 0);
    run.Run(3);
    EXPECT_TRUE(services.IsRewardedVideoLoaded());
    EXPECT_EQ(ends, 1);
}

TEST(Ads, AVideoDuringWhichTheWindowWasMinimisedPays) {
    const Player player;
    player.Write("Templates/Ads/Film.json", R"({"name": "Film", "Film": {"seconds": 3}})");
    ServicesRun run(player);
    std::vector<std::string> told;
    run.Start().ShowRewardedVideoAd([&] { told.push_back("earned"); }, [&] { told.push_back("closed"); });
    run.Run(1);
    // A single frame of 300 seconds stands for the minimised window. It is far longer than the
    // three-second film and the one-minute limit, yet the reward must still come, and come before
    // the closing.
    run.program.Loop().Step(300);
    run.Run(10);
    EXPECT_THAT(told, testing::ElementsAre("earned", "closed"));
}

TEST(Ads, AFailedLoadIsTriedAgain) {
    const Player player;
    player.SetIds(AllKinds);
    ServicesRun run(player);
    KorvanePlugin& services = run.Start();
    const auto loads = [] { return std::ranges::count(ServicesRun::Journal("Ads"), "Load"); };
    const auto fail = [] {
        Program::Part<MediationClient>().OnLoadFailed(MediationClient::Kind::Interstitial, "no poster");
    };
    fail();
    run.Run(29.5);
    services.ShowInterstitial({}); // the next one begins to load, and fails too
    fail();
    const auto before = loads();
    // This second ends 30.5 seconds after the first failure but only 1 second after the second
    // one. Exactly one load must be added, so the second failure may neither cancel the retry that
    // is already due nor add another at once.
    run.Run(1);
    EXPECT_EQ(loads(), before + 1);
}

TEST(Ads, BannersAreAsHighAsTheScreenAllows) {
    const Player player;
    player.SetIds(AllKinds);
    ServicesRun run(player);
    const KorvanePlugin& services = run.Start();
    // With 160 dots per inch as scale 1, 480 is scale 3 and 240 is 1.5. A width of 1080 is then
    // 360 or 720 units, and the banner is 50 units high: 50 * 3 = 150 and 50 * 1.5 = 75. At 1440
    // units it is 90 high.
    for (const auto& [width, dots, height] :
         {std::tuple(1080, 480, 150), std::tuple(1080, 240, 75), std::tuple(1440, 160, 90)}) {
        Program::Part<Screen>().Resize({float(width), 1920}, float(dots));
        EXPECT_EQ(services.GetBannerHeightInPixels(), height);
    }
}

TEST(Ads, ABannerThatIsHiddenBeforeItCameStaysAway) {
    const Player player;
    player.SetIds(AllKinds);
    ServicesRun run(player);
    KorvanePlugin& services = run.Start(5.01);
    services.ShowBanner(true);
    // Hiding must cancel the request still pending, so the journal stays without "ShowBanner"
    // after a second. The later ShowBanner(false) is journalled at once, which shows that hiding
    // does not block requests that follow.
    services.HideBanner();
    run.Run(1);
    EXPECT_EQ(std::ranges::count(ServicesRun::Journal("Ads"), "ShowBanner"), 0);
    services.ShowBanner(false);
    EXPECT_EQ(std::ranges::count(ServicesRun::Journal("Ads"), "ShowBanner"), 1);
}
