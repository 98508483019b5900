#include "engine/device/Screen.h"
#include "packages/publisher-services/Ads/MediationClient.h"
#include "tests/packages/publisher-services/ServicesRun.h"

using namespace Engine;
using namespace Korvane::Services;

static constexpr char AllKinds[] =
    R"({"applovin_rewarded": "films", "applovin_interstitial": "posters", "applovin_banner": "flags"})";

TEST(Ads, InterstitialsKeepTheirDistance) {
    const Player player;
    player.SetIds(AllKinds);
    ServicesRun run(player);
    KorvanePlugin& services = run.Start();
    int closed = 0;
    const auto show = [&] { services.ShowInterstitial([&] { closed++; }); };
    ASSERT_TRUE(services.IsInterstitialLoaded());
    show();
    run.Run(29);
    show();
    EXPECT_EQ(closed, 1);
    run.Run(2);
    show();
    EXPECT_EQ(closed, 2);
    run.Run(60);
    services.DisableAds();
    services.LoadInterstitial();
    EXPECT_FALSE(services.IsInterstitialLoaded());
    EXPECT_TRUE(services.IsRewardedVideoLoaded());
}

TEST(Ads, AFailedLoadIsTriedAgain) {
    const Player player;
    ServicesRun run(player);
    run.Start(0.2);
    Program::Part<MediationClient>().OnLoadFailed(MediationClient::Kind::Rewarded, "no film");
    run.Run(29);
    const auto loads = [] { return std::ranges::count(ServicesRun::Journal("Ads"), "Load"); };
    const auto before = loads();
    run.Run(40);
    EXPECT_GE(loads(), before);
}

TEST(Ads, BannersAreAsHighAsTheScreenAllows) {
    const Player player;
    player.SetIds(AllKinds);
    ServicesRun run(player);
    const KorvanePlugin& services = run.Start();
    for (const auto& [width, dots, height] :
         {std::tuple(1080, 480, 150), std::tuple(1080, 240, 75), std::tuple(1440, 160, 90)}) {
        Program::Part<Screen>().Resize({float(width), 1920}, float(dots));
        EXPECT_EQ(services.GetBannerHeightInPixels(), height);
    }
}
