// One run of a game with all the publisher's services, which answer within the program.
#pragma once

#include "engine/device/Http.h"
#include "engine/device/Journal.h"
#include "engine/device/Preferences.h"
#include "engine/runtime/DateTime.h"
#include "packages/publisher-services/KorvanePlugin.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

namespace Korvane::Services {

struct Player : ContentFolder {
    Player() { SetIds(R"({"applovin_rewarded": "films", "amplitude": "game", "facebook_app_id": "game"})"); }
    void SetIds(const std::string& params) const {
        Write("Resources/KorvaneIDSettings.json",
              R"({"$type": "Korvane.Services.KorvaneIDSettings", "params": )" + params + "}");
    }
};

class ServicesRun {
public:
    explicit ServicesRun(const Player& player, double hours = 0, const std::string& settings = "{}")
        : program(
              {.applicationId = "org.example.game",
               .version = "1.2",
               .saveFolder = player / "saves",
               .contentFolders = {player.Path()},
               .settings = settings,
               .startDate = Engine::DateTime(2030, 5, 1).Ticks() + int64_t(hours * Engine::TimeSpan::TicksPerHour)}) {
        RegisterPublisherServices();
    }
    // Starts them, and runs on until they are ready.
    KorvanePlugin& Start(double seconds = 8) {
        auto& plugin = Engine::Scenes::Current().Lasting().AddChild("Services").Add<KorvanePlugin>();
        Run(seconds);
        return plugin;
    }
    void Run(double seconds) { program.Loop().Run(seconds); }

    // The address is answered with this text; with none it can't be reached.
    void Answer(const std::string& address, const std::string& text) {
        Engine::Program::Part<Engine::Http>().Answer(address, {&life, [text](const Engine::HttpRequest&) {
                                                                   return text.empty()
                                                                              ? Engine::HttpResponse{.error = "none"}
                                                                              : Engine::HttpResponse{.body = text};
                                                               }});
    }
    // What a service was asked or told: "Init", "Ads_Shown".
    static std::vector<std::string> Journal(const std::string& service) {
        std::vector<std::string> requests;
        for (const Engine::Json& line : Engine::Program::Part<Engine::Journal>().Read())
            if (line.Find("service")->AsText() == service)
                for (const char* const kind : {"request", "event"})
                    if (const Engine::Json* const name = line.Find(kind))
                        requests.push_back(name->AsText());
        return requests;
    }

    Engine::Program program;
    Engine::Trackable life;
};

} // namespace Korvane::Services
