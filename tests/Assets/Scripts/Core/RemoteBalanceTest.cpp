#include "Core/RegisterCore.h"
#include "Core/Remote/FirebaseRemoteData.h"
#include "Core/Remote/RemoteBalanceController.h"
#include "engine/device/Http.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Scope.h"
#include "packages/publisher-services/Analytics/FirebaseAnalytics.h"

#include <gmock/gmock.h>

using namespace Core;

namespace {

struct Reader : FirebaseRemoteData {
    explicit Reader(const char* key) {
        Engine::FromJson<FirebaseRemoteData>(*this, Engine::Json(Engine::Json::Object{{"key", key}}),
                                             Engine::Form::Authored);
    }
    void OnData(const std::string& data) override { read = data; }
    static void Describe(Engine::Description<Reader>& d) { d.Bases<FirebaseRemoteData>(); }
    std::string read;
};

} // namespace

TEST(RemoteBalance, EachReaderGetsTheLatestTextOfItsKey) {
    const auto slot = Engine::Make<RemoteBalanceSlot>();
    for (const bool isAnswered : {true, false}) {
        Engine::Program program({.settings = R"({"remoteConfig": "local:/remote"})"});
        RegisterCore();
        Engine::Class::Register<Reader>();
        const auto soup = Engine::Make<Reader>("soup"), ducks = Engine::Make<Reader>("ducks");
        Engine::Program::Part<Engine::Http>().Answer(
            "local:/remote",
            {soup.get(), [] { return Engine::HttpResponse{.body = R"({"soup": "{\"salt\": 1}", "bread": " "})"}; }});
        Engine::Scope scope;
        scope.Instance(slot);
        scope.Instance<Reader, FirebaseRemoteData>(soup);
        scope.Instance<Reader, FirebaseRemoteData>(ducks);
        scope.Single<RemoteBalanceController>();
        auto& balance = scope.Get<RemoteBalanceController>();
        if (isAnswered)
            Korvane::Services::FirebaseAnalytics::TheRemoteConfig().OnFetched(true);
        program.Loop().Run(4);
        EXPECT_EQ(balance.IsFetchComplete(), isAnswered);
        program.Loop().Run(2);
        EXPECT_TRUE(balance.IsFetchComplete());
        EXPECT_EQ(soup->read, R"({"salt": 1})");
        EXPECT_EQ(ducks->read, "");
        EXPECT_FALSE(slot->Configs().contains("bread"));
        const std::string news = R"(Save new json config key soup ---> data {"salt": 1})";
        EXPECT_EQ(std::ranges::count(Engine::Log::Entries(), news, &Engine::LogEntry::text), isAnswered);
    }
}
