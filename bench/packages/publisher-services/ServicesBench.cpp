// What the publisher's services take from a frame: at rest, while the game tells them much at once, and while five
// hundred records that waited for a month go out to a server on this computer.
#include "engine/device/Preferences.h"
#include "packages/publisher-services/Analytics/AnalyticsFactory.h"
#include "packages/publisher-services/KorvanePlugin.h"
#include "tests/ContentFolder.h"
#include "tests/WebServer.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <ctime>

using namespace Engine;
using namespace Korvane::Services;

namespace {

constexpr double Frame = 1.0 / 60;
constexpr AnalyticsNetwork Networks[] = {AnalyticsNetwork::Amplitude, AnalyticsNetwork::KorvaneMetrics};

// Counts only the CPU time of the calling thread, so neither the sleeps in Backlog nor the work of
// other threads gets into its numbers.
double MainThreadSeconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

struct Player : ContentFolder {
    Player() {
        Write("Resources/KorvaneIDSettings.json", R"({"$type": "Korvane.Services.KorvaneIDSettings",
            "params": {"applovin_rewarded": "films", "amplitude": "game", "facebook_app_id": "game"}})");
    }
};

// The services are registered in the body of the constructor, so the program already exists by
// then. Runs that share a player share its save folder: what one leaves there, the next one finds.
struct Run {
    Run(const Player& player, const std::string& server)
        : program({.applicationId = "org.example.game",
                   .saveFolder = player / "saves",
                   .contentFolders = {player.Path()},
                   .settings = Json(Json::Object{{"metricsServer", server}}).Dump()}) {
        RegisterPublisherServices();
    }
    // Lets the loop run for a while before it returns, so that the work of starting up stays out
    // of what the caller measures.
    KorvanePlugin& Start() {
        auto& plugin = Scenes::Current().Lasting().AddChild("Services").Add<KorvanePlugin>();
        program.Loop().Run(10);
        return plugin;
    }
    Program program;
};

void Rest(benchmark::State& state) {
    const Player player;
    Run run(player, "");
    // With 0 the plugin is never added, and the loop steps an otherwise equal program. What the
    // services cost at rest is the difference between the two results.
    if (state.range(0))
        run.Start();
    for (auto _ : state)
        run.program.Loop().Step(Frame);
}
BENCHMARK(Rest)->ArgName("services")->Arg(0)->Arg(1);

void Properties(benchmark::State& state) {
    const Player player;
    Run run(player, "");
    KorvanePlugin& services = run.Start();
    int value = 0;
    for (auto _ : state) {
        // A new value each round, so that no call repeats what the round before it had set. One
        // round makes 200 * 2 = 400 calls.
        value++;
        for (int i = 0; i < 200; i++)
            for (const AnalyticsNetwork network : Networks)
                services.SetUserProperty("m_upgrades_room_" + std::to_string(i), value, network);
    }
}
BENCHMARK(Properties)->Unit(benchmark::kMicrosecond);

// "slowest" is the longest frame in ms, "save" how long a changed preference takes while all of them wait.
void Backlog(benchmark::State& state) {
    const Player player;
    double slowest = 0, save = 0;
    for (auto _ : state) {
        // Atomic, because the server's handler counts on another thread while the loop below
        // reads.
        std::atomic<int> taken = 0;
        WebServer server;
        server.Post("/events", [&](const httplib::Request&, httplib::Response&) { taken++; });
        server.Start();
        {
            // This run gets a different address from the server above, so none of its events are
            // counted in `taken`. It ends with its block, before the next run opens the same save
            // folder.
            Run run(player, "http://127.0.0.1:1/");
            KorvanePlugin& services = run.Start();
            for (int i = 0; i < 150; i++)
                services.SetUserProperty("m_upgrades_room_" + std::to_string(i), i, AnalyticsNetwork::KorvaneMetrics);
            for (int i = 0; i < 500; i++)
                services.SendEvent("old", {AnalyticsNetwork::KorvaneMetrics});
            auto& preferences = Program::Part<Preferences>();
            // Writes out what the calls above have changed, so that the save timed below has just
            // one new preference to deal with, while the backlog is still there.
            preferences.Save();
            preferences.Set("a", 1);
            const double start = MainThreadSeconds();
            preferences.Save();
            save = (MainThreadSeconds() - start) * 1e3;
        }
        Run run(player, server.Address("/events"));
        // Start() is not used here: its longer run of the loop could send part of the backlog
        // before the first frame is timed.
        Scenes::Current().Lasting().AddChild("Services").Add<KorvanePlugin>();
        run.program.Loop().Run(4.9);
        // Ends once the server has taken 500 requests, as many as there were old events.
        while (taken < 500) {
            const double start = MainThreadSeconds();
            run.program.Loop().Step(Frame);
            slowest = std::max(slowest, (MainThreadSeconds() - start) * 1e3);
            // Leaves the server and the sending some real time between frames. It lies outside the
            // timed part.
            std::this_thread::sleep_for(std::chrono::milliseconds(4));
        }
    }
    state.counters["slowest"] = slowest;
    state.counters["save"] = save;
}
// One round only: the player and its save folder outlive the loop, so a second round would begin
// with what the first one left behind.
BENCHMARK(Backlog)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace
