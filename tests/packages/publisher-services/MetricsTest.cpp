/*
 * Checks which records the metrics service sends, when it sends them and what they hold. Server
 * takes the place of the real receiver inside the program: it verifies each record's signature,
 * files it under taken or refused, and measures how many arrive at one moment. Records that get no
 * answer wait in a queue in the preferences, so a second ServicesRun on the same Player can pick
 * them up. Some tests write that queue themselves, damaged or overfull, before the services start.
 * A Server has to be made after its run, since it registers with the running program, and before
 * Start, so that it hears the first record.
 */
#include "packages/publisher-services/Analytics/KorvaneMetricsAnalitycs.h"

#include "packages/publisher-services/Analytics/AnalyticsFactory.h"
#include "tests/packages/publisher-services/ServicesRun.h"

using namespace Engine;
using namespace Korvane::Services;
using testing::Each;
using testing::ElementsAre;
using testing::SizeIs;

namespace {

constexpr char WithServer[] = R"({"metricsServer": "local:/events", "metricsSalt": "rowdy-retreat-test-1"})";

// The metrics' server. It refuses what comes while it is down.
struct Server : Trackable {
    Server() {
        Program::Part<Http>().Answer("local:/events",
                                     {this, [this](const HttpRequest& request) { return Take(request); }});
    }
    // A request carries the record as its first form field and the signature as its second. The
    // signature is computed again from the upload time, the salt and the euid, so each test with a
    // Server checks it too.
    HttpResponse Take(const HttpRequest& request) {
        const double now = FrameLoop::Current().Now(Clock::Unscaled);
        // Requests belong together when the unscaled clock shows the same time. Four in one frame
        // count 1, 2, 3, 4, and the next frame starts at 1 again; mostAtOnce keeps the peak.
        atOnce = now == lastTime ? atOnce + 1 : 1;
        mostAtOnce = std::max(mostAtOnce, atOnce);
        lastTime = now;
        const Json event = Json::Parse(request.form->at(0).second);
        const int64_t time = event.Find("event_upload_time")->AsInteger();
        EXPECT_EQ(request.form->at(1).second,
                  KorvaneMetricsAnalitycs::Signature(time, "rowdy-retreat-test-1", Text(event, "euid")));
        (isDown ? refused : taken).push_back(event);
        return isDown ? HttpResponse{.error = "down"} : HttpResponse{.status = 200};
    }
    static std::string Text(const Json& event, const char* field) { return event.Find(field)->AsText(); }
    // Only accepted records are listed, in the order of their arrival. The field has to exist in
    // each of them, because Text reads it without a check.
    std::vector<std::string> Taken(const char* field = "event_name") const {
        std::vector<std::string> values;
        for (const Json& event : taken)
            values.push_back(Text(event, field));
        return values;
    }

    bool isDown = false;
    int atOnce = 0, mostAtOnce = 0;
    double lastTime = 0;
    std::vector<Json> taken, refused;
};

AbstractAnalytics& Metrics() {
    return AnalyticsFactory::GetWrapperFor(AnalyticsNetwork::KorvaneMetrics);
}

} // namespace

// The expected value is fixed text, not computed, so a change in how time, salt and id are joined
// or hashed shows up here, where Server, which calls the same function, would not notice it.
TEST(Metrics, SignaturesAreThoseThatTheServiceExpects) {
    EXPECT_EQ(
        KorvaneMetricsAnalitycs::Signature(1800000000, "rowdy-retreat-test-1", "11111111-2222-4333-8444-555555555555"),
        "9099bedb65628ad47b527686c1bc88a42e95093b4f8315cea14861432dbf8c50");
}

// Fifty events and the session's own record make 51. The second run sends them first and then its
// own "session_start", 52 in all, which at no more than four at a time takes at least 13 separate
// moments.
TEST(Metrics, WhatAServerThatIsDownMissesComesOnceLaterFourAtATime) {
    const Player player;
    std::vector<std::string> made;
    {
        ServicesRun run(player, 0, WithServer);
        Server server;
        server.isDown = true;
        run.Start();
        for (int i = 0; i < 50; i++)
            Metrics().SendEvent("event " + std::to_string(i), {});
        run.Run(2);
        EXPECT_THAT(server.taken, SizeIs(0));
        // The same record may be refused several times, so each euid is noted only when first
        // seen. This keeps the order in which the records were made.
        for (const Json& event : server.refused)
            if (const std::string euid = Server::Text(event, "euid"); std::ranges::find(made, euid) == made.end())
                made.push_back(euid);
        EXPECT_THAT(made, SizeIs(51));
    }
    ServicesRun run(player, 1, WithServer);
    Server server;
    run.Start();
    std::vector<std::string> taken = server.Taken("euid");
    EXPECT_EQ(server.Taken().back(), "session_start");
    // The new session's record is taken off, and what remains must equal the first run's list
    // exactly: nothing lost, doubled or out of order.
    taken.pop_back();
    EXPECT_EQ(taken, made);
    EXPECT_LE(server.mostAtOnce, 4);
    run.Run(2);
    Program::Part<Preferences>().Save();
    EXPECT_EQ(Program::Part<Preferences>().Text("f34f43gh565hgg4g45g45gg45_events"), R"({"toSendQueue":[]})");
}

TEST(Metrics, AServerThatNeverAnswersIsToldTheLatest) {
    const Player player;
    ServicesRun run(player, 0, R"({"metricsServer": "local:/events", "worldTimeServer": "local:/silent"})");
    std::string old;
    // Plain numbers serve as old records so that the front of the queue tells how many were
    // dropped. 2005 of them and the new "session_start" make 2006; the limit of 2000 pushes out
    // the six oldest, 0 to 5, and 6 comes first.
    for (int i = 0; i < 2005; i++)
        old += (i ? "," : "") + std::to_string(i);
    Program::Part<Preferences>().Set("f34f43gh565hgg4g45g45gg45_events", R"({"toSendQueue":[)" + old + "]}");
    run.Start();
    Program::Part<Preferences>().Save();
    const Json kept = Json::Parse(Program::Part<Preferences>().Text("f34f43gh565hgg4g45g45gg45_events"));
    const Json::List& waiting = kept.Find("toSendQueue")->Items();
    ASSERT_THAT(waiting, SizeIs(2000));
    EXPECT_EQ(waiting.front(), Json(6));
    EXPECT_EQ(Server::Text(waiting.back(), "event_name"), "session_start");
}

TEST(Metrics, WithoutAServerTheJournalTakesEverything) {
    const Player player;
    ServicesRun run(player);
    // Any request at all fails the test, whatever its address.
    Program::Part<Http>().OnRequest.AddListener(&run.life,
                                                [](const std::string& address) { ADD_FAILURE() << address; });
    run.Start();
    EXPECT_THAT(ServicesRun::Journal("KorvaneMetrics"), ElementsAre("session_start"));
}

// "before" is made while collecting is still permitted, is refused by the server, and is delivered
// only after the player has declined. Its device fields must be blank by then, just like those of
// "after".
TEST(Metrics, ARefusalHoldsForWhatIsStillOnItsWay) {
    const Player player;
    ServicesRun run(player, 0, WithServer);
    Server server;
    run.Start();
    EXPECT_NE(server.Taken("device_id").back(), "");
    server.isDown = true;
    Metrics().SendEvent("before", {});
    run.Run(1);
    server.isDown = false;
    Metrics().SetCollectDataAvailable(false);
    Metrics().SendEvent("after", {});
    run.Run(1);
    // The first record went out before the refusal and rightly names the device, so it is removed
    // before the fields are compared.
    server.taken.erase(server.taken.begin());
    EXPECT_THAT(server.Taken(), ElementsAre("before", "after"));
    for (const char* const field : {"device_id", "device_name", "gaid"})
        EXPECT_THAT(server.Taken(field), Each("")) << field;
}

TEST(Metrics, ARefusalHoldsForRecordsThatNeverNamedADevice) {
    const Player player;
    ServicesRun run(player, 0, WithServer);
    Server server;
    server.isDown = true;
    // This old record has no device fields at all. They must arrive as empty texts and not be
    // missing, and the record must still go out before newer ones.
    Program::Part<Preferences>().Set("f34f43gh565hgg4g45g45gg45_events",
                                     R"({"toSendQueue":[{"euid":"a","event_name":"old","event_time":1}]})");
    run.Start();
    server.isDown = false;
    Metrics().SetCollectDataAvailable(false);
    Metrics().OnPause();
    run.Run(1);
    EXPECT_EQ(server.Taken().front(), "old");
    for (const char* const field : {"device_id", "device_name", "gaid"})
        EXPECT_THAT(server.Taken(field), Each("")) << field;
}

// The second run sets nothing, so the properties and the user id it sends have to come from the
// saves of the first, and the session counter goes on to 2.
TEST(Metrics, EachRecordCarriesWhatIsKnownOfThePlayer) {
    const Player player;
    {
        ServicesRun run(player, 0, WithServer);
        const Server server;
        run.Start();
        Metrics().SetCustomerUserID("knight-7");
        Metrics().SetUserProperty("fame", 3);
        // The later value replaces the earlier one, even though its type changes from number to
        // text. The name appears only once in the result.
        Metrics().SetUserProperty("fame", "great");
        Metrics().SetUserProperty("mood", 0.5);
        Metrics().SetUserProperty("rested", true);
        Metrics().SendEvent("soup", {{"ducks", 7}, {"with", std::vector<std::string>{"salt", "love"}}});
        run.Run(1);
        EXPECT_EQ(server.Taken("event_properties").back(), R"({"ducks":7,"with":["salt","love"]})");
    }
    ServicesRun run(player, 0, WithServer);
    const Server server;
    run.Start();
    EXPECT_EQ(server.Taken("user_properties").back(), R"({"fame":"great","mood":0.5,"rested":true})");
    EXPECT_EQ(server.Taken("user_id").back(), "knight-7");
    EXPECT_EQ(server.taken.back().Find("session_counter")->AsInteger(), 2);
}

TEST(Metrics, DamagedRecordsHoldNobodyUp) {
    const Player player;
    ServicesRun run(player, 0, WithServer);
    const Server server;
    // The list mixes wrong types, an empty record and fields of the wrong kind, and then breaks
    // off in the middle. None of it may reach the server, and the new session's record must still
    // get through.
    Program::Part<Preferences>().Set("f34f43gh565hgg4g45g45gg45_events",
                                     R"({"toSendQueue":[5,{},"x",[1],{"euid":1},{"euid":"a","event_time":"b"},{"x")");
    Program::Part<Preferences>().Set("f34f43gh565hgg4g45g45gg45_uprops", R"({"UserProperties":[7,{"key"]})");
    run.Start();
    EXPECT_THAT(server.Taken(), ElementsAre("session_start"));
}

// The world server's unixtime wins over the game's own server. When its reply is empty, the own
// server's text counts, with blanks trimmed and the fraction cut: "1700000005.75" gives
// 1700000005. Where neither holds a plausible time, as with 99999999999999 and "5", nothing is
// stored.
TEST(Metrics, TheInstallTimeComesFromWhoeverKnowsIt) {
    const struct {
        const char *world, *own, *time;
    } cases[] = {
        {R"({"unixtime": 1700000000})", "5", "1700000000"},
        {"", " 1700000005 \n", "1700000005"},
        {"", "1700000005.75", "1700000005"},
        {"", "<html>login", ""},
        {"<html>login", "5", ""},
        {R"({"unixtime": 99999999999999})", "5", ""},
    };
    for (const auto& each : cases) {
        const Player player;
        ServicesRun run(player, 0, R"({"worldTimeServer": "local:/world", "timeServer": "local:/time"})");
        run.Answer("local:/world", each.world);
        run.Answer("local:/time", each.own);
        run.Start();
        EXPECT_EQ(Program::Part<Preferences>().Text("f34f43gh565hgg4g45g45gg45_install_time"), each.time);
    }
}
