/*
 * Checks the plugin's life from start to scene change, and what the locator returns with and
 * without a plugin. The plugin is a component on a scene object, and once added it is what
 * KorvaneLocator hands out. Its work advances only with the program's loop, so the tests step the
 * loop and look at counters that callbacks have raised.
 */
#include "packages/publisher-services/KorvaneLocator.h"
#include "tests/packages/publisher-services/ServicesRun.h"

#include <thread>

using namespace Korvane::Services;

TEST(KorvanePlugin, StartsTheServicesOnceAndRunsWhatThreadsHandOver) {
    Engine::Program program;
    auto& scenes = Engine::Scenes::Current();
    KorvanePlugin& plugin = scenes.Lasting().AddChild("Services").Add<KorvanePlugin>();
    IKorvane& services = KorvaneLocator::GetPlugin();
    EXPECT_EQ(&services, &plugin);

    int starts = 0;
    std::string calls;
    services.OnSdkInited.AddListener(&plugin, [&] { starts++; });
    // The thread only hands calls over and is joined before the loop steps, so calls is never
    // touched by two threads at once. The bad entries, one that throws and one that is null, stand
    // between two good ones to show that neither stops the queue.
    std::thread([&] {
        KorvaneLocator::GetPlugin().ExecuteWithDelay(0, [&] { calls += "a"; });
        services.ExecuteWithDelay(0, [] { throw std::runtime_error("a bad call"); });
        services.ExecuteWithDelay(0, nullptr);
        services.ExecuteWithDelay(0, [&] { calls += "b"; });
    }).join();
    program.Loop().Step(1.0 / 60);
    // The first step runs nothing yet. The calls are due in the second, in the order of their
    // handing over.
    EXPECT_EQ(calls, "");
    program.Loop().Step(1.0 / 60);
    EXPECT_EQ(calls, "ab");

    // With the time scale at 0 the services must start all the same, so their start may not depend
    // on scaled time.
    program.Loop().timeScale = 0;
    program.Loop().Run(1.4);
    EXPECT_FALSE(services.IsSdkInited());
    program.Loop().Run(10);
    EXPECT_TRUE(services.IsSdkInited());
    EXPECT_EQ(starts, 1);
    // The services have already started here, so a callback given this late has to be called as
    // well instead of waiting for a start that will not come again.
    plugin.OnInitedCallback([&] { calls += "c"; });
    program.Loop().Run(6);
    EXPECT_EQ(calls, "abc");
    EXPECT_EQ(starts, 1);

    // A second plugin must neither replace the first in the locator nor set off its start event
    // again.
    scenes.Lasting().AddChild("More services").Add<KorvanePlugin>();
    program.Loop().Run(3);
    EXPECT_EQ(&KorvaneLocator::GetPlugin(), &plugin);
    EXPECT_EQ(starts, 1);
}

TEST(KorvanePlugin, GoesOnToTheSceneThatFollows) {
    const ContentFolder content;
    content.Write("Scenes/First.json", R"({"KorvanePlugin": {"scenes": ["First", "Second"]}})");
    content.Write("Scenes/Second.json", "{}");
    Engine::Program program{content.Options()};
    RegisterPublisherServices();
    auto& scenes = Engine::Scenes::Current();
    scenes.Load("First").Forget();
    // The first call leads from "First" to "Second". The next starts in the last scene of the list
    // and must stay there, with one scene open and not a second copy.
    for (int calls = 0; calls < 2; calls++) {
        KorvanePlugin::Instance()->LoadSceneOnInited();
        program.Loop().Run(0.1);
        EXPECT_EQ(scenes.Active().Name(), "Second");
        EXPECT_EQ(scenes.Open().size(), 1u);
    }
}

// Whatever the reward does, the film closes and the next one can be watched.
TEST(KorvanePlugin, ShowsOneFilmAfterTheOther) {
    const Player player;
    player.Write("Templates/Ads/Film.json", R"({"name": "Film", "Film": {"seconds": 3}})");
    ServicesRun run(player);
    KorvanePlugin& services = run.Start();
    int rewards = 0, ends = 0;
    for (int shown = 1; shown <= 2; shown++) {
        // Two seconds pass before each film so that one can load; the 7.5 seconds below then cover
        // the three-second film and its closing.
        run.Run(2);
        ASSERT_TRUE(services.IsRewardedVideoLoaded());
        services.ShowRewardedVideoAd(
            [&] {
                rewards++;
                throw std::runtime_error("a bad reward");
            },
            [&] { ends++; });
        EXPECT_TRUE(services.IsRewardedVideoShowing());
        run.Run(7.5);
        EXPECT_EQ(rewards, shown);
        EXPECT_EQ(ends, shown);
    }
    // While none is ready, nobody waits for ever.
    services.ShowRewardedVideoAd([&] { rewards++; }, nullptr);
    // No reward may be given without a film, so rewards stays at 2. The closing callback is called
    // nevertheless and takes ends from 2 to 3, while the null one in the call before does no harm.
    services.ShowRewardedVideoAd([&] { rewards++; }, [&] { ends++; });
    run.Run(0.1);
    EXPECT_EQ(rewards, 2);
    EXPECT_EQ(ends, 3);
}

// Two requests must return the same object and log a single warning. It reports itself as started,
// so a game does not wait for it, but it never claims to have a video loaded here.
TEST(KorvaneLocator, HasAReadyStandInForGamesWithoutServices) {
    const Engine::Program program;
    IKorvane& services = KorvaneLocator::GetPlugin();
    EXPECT_TRUE(services.IsSdkInited());
    EXPECT_FALSE(services.IsRewardedVideoLoaded());
    EXPECT_EQ(&KorvaneLocator::GetPlugin(), &services);
    EXPECT_EQ(std::ranges::count(Engine::Log::Entries(), Engine::LogLevel::Warning, &Engine::LogEntry::level), 1);
}
