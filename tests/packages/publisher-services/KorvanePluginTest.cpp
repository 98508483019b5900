#include "packages/publisher-services/KorvanePlugin.h"
#include "packages/publisher-services/KorvaneLocator.h"

#include <gmock/gmock.h>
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
    std::thread([&] {
        services.ExecuteWithDelay(0, [&] { calls += "a"; });
        services.ExecuteWithDelay(0, [] { throw std::runtime_error("a bad call"); });
        services.ExecuteWithDelay(0, nullptr);
        services.ExecuteWithDelay(0, [&] { calls += "b"; });
    }).join();
    program.Loop().Step(1.0 / 60);
    EXPECT_EQ(calls, "");
    program.Loop().Step(1.0 / 60);
    EXPECT_EQ(calls, "ab");

    program.Loop().timeScale = 0;
    program.Loop().Run(1.4);
    EXPECT_FALSE(services.IsSdkInited());
    program.Loop().Run(10);
    EXPECT_TRUE(services.IsSdkInited());
    EXPECT_EQ(starts, 1);

    scenes.Lasting().AddChild("More services").Add<KorvanePlugin>();
    program.Loop().Run(3);
    EXPECT_EQ(&KorvaneLocator::GetPlugin(), &plugin);
    EXPECT_EQ(starts, 1);
}

TEST(KorvaneLocator, HasAReadyStandInForGamesWithoutServices) {
    const Engine::Program program;
    IKorvane& services = KorvaneLocator::GetPlugin();
    EXPECT_TRUE(services.IsSdkInited());
    EXPECT_FALSE(services.IsRewardedVideoLoaded());
    EXPECT_EQ(&KorvaneLocator::GetPlugin(), &services);
    EXPECT_EQ(std::ranges::count(Engine::Log::Entries(), Engine::LogLevel::Warning, &Engine::LogEntry::level), 1);
}
