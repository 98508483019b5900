/*
 * Checks which analytics networks start, what each of them is told and in what form. The tests
 * start the services through ServicesRun, call the plugin or a network's wrapper, and then read
 * the journal, where requests are kept by service and in order. The journal lies in the player's
 * save folder and grows from run to run, so tests that reuse a Player either count on the older
 * lines or delete the file. Ids, consent and server replies are prepared before Start, because
 * they decide which networks wake up.
 */
#include "engine/device/Input.h"
#include "packages/publisher-services/Analytics/AmplitudeAnalytics.h"
#include "packages/publisher-services/Analytics/AnalyticsFactory.h"
#include "packages/publisher-services/Analytics/FirebaseAnalytics.h"
#include "packages/publisher-services/Consent/KorvaneConsentDialog.h"
#include "packages/publisher-services/Platform/CurrencyConverter.h"
#include "packages/publisher-services/Platform/KorvaneIDSettings.h"
#include "tests/packages/publisher-services/ServicesRun.h"

using namespace Engine;
using namespace Korvane::Services;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Names = std::vector<std::string>;

// Pressing and releasing are fed in separate frames with 0.05 seconds after each, so one touch
// takes 0.1 seconds. The session test subtracts exactly that from its pauses.
void Touch(ServicesRun& run) {
    for (const auto kind : {PointerEvent::Kind::Down, PointerEvent::Kind::Up}) {
        Program::Part<Input>().Feed({kind, 0, {}, {}});
        run.Run(0.05);
    }
}

int Count(const Names& names, const std::string& name) {
    return int(std::ranges::count(names, name));
}

// The names are read from the log, where each start leaves a line with this prefix. They come in
// the order of starting, which the callers compare as well.
Names Started() {
    Names names;
    for (const LogEntry& entry : Log::Entries())
        if (constexpr std::string_view Start = "Init analytic: "; entry.text.starts_with(Start))
            names.push_back(entry.text.substr(Start.size()));
    return names;
}

} // namespace

TEST(Networks, WhoeverRefusesWakesOnlyThePublishersOwn) {
    const Player player;
    // Both rounds use the same folder. The second writes a stored refusal before Start, and then
    // only "Korvane" and "KorvaneMetrics" may start, while the other networks' journals stay empty
    // although an event is addressed to them.
    for (const bool isAllowed : {true, false}) {
        ServicesRun run(player);
        Program::Part<Preferences>().Set("KorvaneConsentDialogData", isAllowed ? "" : R"({"AskState": 2})");
        KorvanePlugin& services = run.Start();
        EXPECT_TRUE(services.IsSdkInited());
        // Sent with empty braces, this event is still expected at Amplitude when consent is given.
        services.SendEvent("to nobody", {});
        services.SendEvent("to all", {AnalyticsNetwork::Amplitude, AnalyticsNetwork::Firebase});
        if (isAllowed) {
            EXPECT_THAT(Started(), ElementsAre("Korvane", "Amplitude", "KorvaneMetrics", "Facebook", "Firebase"));
            EXPECT_THAT(ServicesRun::Journal("Amplitude"), Contains("to nobody"));
            EXPECT_THAT(ServicesRun::Journal("Firebase"), Contains("to all"));
            // Without this, the lines of the permitted round would still be there when the next
            // round expects empty journals.
            std::filesystem::remove(player / "saves/journal.jsonl");
        } else {
            EXPECT_THAT(Started(), ElementsAre("Korvane", "KorvaneMetrics"));
            for (const char* const network : {"Amplitude", "Facebook", "Firebase"})
                EXPECT_THAT(ServicesRun::Journal(network), IsEmpty());
        }
    }
}

TEST(Networks, KnowThePlayerByTheIdThatTheyAreGiven) {
    const Player player;
    ServicesRun run(player);
    run.Start().SetCustomerUserID("knight-7", AnalyticsNetwork::Firebase);
    const std::vector<Json> lines = Program::Part<Journal>().Read();
    // The id has to be the very last entry, so nothing may be written to the journal after it.
    EXPECT_EQ(lines.back().Find("request")->AsText(), "SetUserId");
    EXPECT_EQ(lines.back().Find("id")->AsText(), "knight-7");
}

// An event with an empty list of pairs is not passed on at all, a name given twice throws, and a
// forced event without a named network still reaches Amplitude.
TEST(Networks, EventsTakeTheirArgumentsInPairsToo) {
    const Player player;
    ServicesRun run(player);
    IKorvane& services = run.Start();
    services.SendEvent("nothing to tell", {AnalyticsNetwork::Amplitude}, IKorvane::Arguments());
    services.SendEvent("soup", {AnalyticsNetwork::Amplitude}, {{"spoons", 2}, {"hot", true}});
    services.SendEventForced("bread", {}, {{"slices", 3}});
    EXPECT_THROW(services.SendEvent("twins", {}, {{"name", 1}, {"name", 2}}), std::invalid_argument);
    const Names told = ServicesRun::Journal("Amplitude");
    // Only the last two are compared, because the start has already written entries of its own.
    EXPECT_THAT(Names(told.end() - 2, told.end()), ElementsAre("soup", "bread"));
    EXPECT_THAT(told, Each(testing::Ne("nothing to tell")));
}

// A list of texts set as a single property is joined with blanks, "Kitchen Bath", but stays a list
// when it is set among several. In the event on the journal's last line the list is joined too and
// true becomes "True", while numbers stay numbers.
TEST(Networks, AreToldWhatTheirServicesUnderstand) {
    const Player player;
    ServicesRun run(player);
    KorvanePlugin& services = run.Start();
    const AnalyticsValue rooms = std::vector<std::string>{"Kitchen", "Bath"};
    services.SetUserProperty("alone", rooms, AnalyticsNetwork::Amplitude);
    services.SetUserProperties({{"among others", rooms}, {"hot", true}}, AnalyticsNetwork::Amplitude);
    services.SendEvent("soup", {{"rooms", rooms}, {"hot", true}, {"spoons", 2}, {"liters", 0.5}},
                       {AnalyticsNetwork::Amplitude, AnalyticsNetwork::Firebase});
    const std::vector<Json> lines = Program::Part<Journal>().Read();
    // The event went to two networks, so it takes up the last two lines. The first of them also
    // carries the user properties set before.
    const Json& user = *lines[lines.size() - 2].Find("user");
    EXPECT_EQ(user.Find("alone")->Dump(), R"("Kitchen Bath")");
    EXPECT_EQ(user.Find("among others")->Dump(), R"(["Kitchen","Bath"])");
    EXPECT_EQ(user.Find("hot")->Dump(), "true");
    EXPECT_EQ(lines.back().Find("properties")->Dump(),
              R"({"rooms":"Kitchen Bath","hot":"True","spoons":2,"liters":0.5})");
}

// The google_play block applies here, so "ours" beats both "theirs" and "shared". Its null for
// tenjin falls through to the shared "shared", while a null or a missing entry with nothing behind
// it gives an empty text. The number 12345678901, too large for 32 bits, must come out digit by
// digit.
TEST(Networks, ReadIdsAsTheToolsWriteThem) {
    const Player player;
    player.Write("Resources/KorvaneIDSettings.json",
                 R"({"$type": "Korvane.Services.KorvaneIDSettings",
                     "platforms": [{"platform": "appstore", "params": {"amplitude": "theirs"}},
                                   {"platform": "google_play", "params": {"facebook_app_id": 12345678901, "tenjin": null,
                                                                          "amplitude": "ours"}}],
                     "params": {"tenjin": "shared", "amplitude": "shared", "adjust_events": null}})");
    const ServicesRun run(player);
    for (const auto& [type, token] : {std::pair(TokenType::Facebook_app_id, "12345678901"),
                                      {TokenType::Tenjin, "shared"},
                                      {TokenType::Amplitude, "ours"},
                                      {TokenType::Adjust_events, ""},
                                      {TokenType::Vungle_app_id, ""}})
        EXPECT_EQ(KorvaneIDChecker::GetTokenByType(type), token);
}

TEST(Networks, StartWithoutTheirIds) {
    for (const char* const table : {"", "{", R"({"error": "no quota"})", R"({"params": {}, "unknown": 1})"}) {
        const Player player;
        player.Write("Resources/KorvaneIDSettings.json", table);
        ServicesRun run(player);
        EXPECT_TRUE(run.Start().IsSdkInited()) << table;
        // Either level will do: a bad table may be reported as an error or as an exception, but it
        // has to leave at least one trace in the log while the services start regardless.
        EXPECT_GE(std::ranges::count(Log::Entries(), LogLevel::Error, &LogEntry::level) +
                      std::ranges::count(Log::Entries(), LogLevel::Exception, &LogEntry::level),
                  1)
            << table;
    }
}

TEST(Networks, ASessionBeginsAfterFiveMinutesWithoutATouch) {
    const Player player;
    ServicesRun run(player);
    run.Start(10);
    const auto sessions = [] { return Count(ServicesRun::Journal("KorvaneMetrics"), "session_start"); };
    EXPECT_EQ(sessions(), 1);
    // The pauses are measured from one press to the next, and the limit lies at 300 seconds. The
    // first is only 285 because the ten seconds given to Start pass without a touch too: 10 +
    // 284.9 = 294.9 is still short of it. 299 stays in the same session, and 301 opens the second.
    for (const auto& [pause, expected] : {std::pair(285, 1), std::pair(299, 1), std::pair(301, 2)}) {
        run.program.Loop().Run(pause - 0.1, 0.1);
        Touch(run);
        EXPECT_EQ(sessions(), expected) << pause;
    }
}

// The list is read without regard to case, blanks or empty entries, so "kz" matches the reply
// "0,KZ". Germany is not on the list and gets no start, and an empty list permits any country.
TEST(Networks, ProductAnalyticsStartInTheCountriesThatAreNamed) {
    const struct {
        const char *countries, *law;
        bool isStarted;
    } cases[] = {{"RU, BY, , kz", "0,KZ", true}, {"RU, BY, , kz", "1,DE", false}, {"", "1,DE", true}};
    for (const auto& each : cases) {
        const Player player;
        player.SetIds(std::string(R"({"applovin_rewarded": "films", "amplitude": "game", "amplitude_countries": ")") +
                      each.countries + "\"}");
        // The second start finds ids without a list of countries. The last row shows that this
        // alone would permit a start, so the row with Germany proves that the first decision was
        // stored and is used again.
        for (int start = 0; start < 2; start++) {
            ServicesRun run(player, 0, R"({"countryServer": "local:/law"})");
            run.Answer("local:/law", each.law);
            run.Start();
            EXPECT_EQ(AnalyticsFactory::GetWrapperFor(AnalyticsNetwork::Amplitude).IsInited(), each.isStarted);
            player.SetIds(R"({"applovin_rewarded": "films", "amplitude": "game"})"); // the decision stands
        }
    }
}

TEST(Networks, ProductAnalyticsWaitUntilTheCountryIsKnown) {
    const Player player;
    player.SetIds(R"({"applovin_rewarded": "films", "amplitude": "game", "amplitude_countries": "KZ"})");
    ServicesRun run(player, 0, R"({"countryServer": "local:/law"})");
    run.Answer("local:/law", "0,KZ");
    run.Start(0);
    auto& amplitude = AnalyticsFactory::GetWrapperFor(AnalyticsNetwork::Amplitude);
    // Init is called by hand before the country's reply has come through the loop. It must hold
    // back rather than start or give up, and finish by itself once "0,KZ" has arrived.
    amplitude.Init(true, true);
    EXPECT_FALSE(amplitude.IsInited());
    run.Run(1.1);
    EXPECT_TRUE(amplitude.IsInited());
}

// Start is left out here, so nothing else writes to this journal and the whole sequence can be
// compared: TrackSessionEvents has to come before Init, the other two after it.
TEST(Networks, ProductAnalyticsHearWhoseDataAreTheirOwn) {
    const Player player;
    ServicesRun run(player);
    AnalyticsFactory::GetWrapperFor(AnalyticsNetwork::Amplitude).Init(false, true);
    EXPECT_THAT(ServicesRun::Journal("Amplitude"),
                ElementsAre("TrackSessionEvents", "Init", "SetOptOut", "EnableLogging"));
}

TEST(Networks, ThePublishersRecordOfAFilmHoldsWhatProductAnalyticsAdded) {
    const Player player;
    ServicesRun run(player);
    KorvanePlugin& services = run.Start();
    // Both networks are given the same shared object. What Amplitude adds to it, "$revenue",
    // therefore appears in the record of KorvaneMetrics as well, which needs Amplitude to be
    // served first.
    const auto data = std::make_shared<AnalyticsProperties>(AnalyticsProperties{{"reward_ad_type", "Bank"}});
    for (const AnalyticsNetwork network : {AnalyticsNetwork::Amplitude, AnalyticsNetwork::KorvaneMetrics})
        services.SetImpressionEventData(data, network);
    // The extra data belong to one film only. The second film is reported in the same way, but its
    // record holds nothing except its own three values.
    for (const char* const told :
         {R"({"reward_ad_type":"Bank","$revenue":0.5,"network":"al","revenue":0.5,"currency":"USD"})",
          R"({"network":"al","revenue":0.5,"currency":"USD"})"}) {
        services.CallOnImpressionDataUpdate(
            {.networkName = "al", .revenue = 0.5, .currency = "USD", .title = "af_rewarded"});
        std::vector<Json> lines = Program::Part<Journal>().Read();
        // The last line of the whole journal may belong to another service, so the others are
        // removed before the newest record is read.
        std::erase_if(lines, [](const Json& line) { return line.Find("service")->AsText() != "KorvaneMetrics"; });
        EXPECT_EQ(lines.back().Find("properties")->Dump(), told);
    }
}

// The runs start 0, 30, 47 and 50 hours into one player's life. 30 and 47 hours are both one full
// day, since 47 / 24 is still below 2. The journal is kept between them, so a count that stays at
// 1 at 47 hours means that "retention_1" was not told again.
TEST(Networks, MilestonesAreToldOnce) {
    const Player player;
    for (const auto& [hours, days, retention] : {std::tuple(0, 0, 0), std::tuple(30, 1, 1), std::tuple(47, 1, 1)}) {
        ServicesRun run(player, hours);
        run.Start();
        auto& amplitude = AnalyticsFactory::GetWrapperFor(AnalyticsNetwork::Amplitude);
        EXPECT_EQ(static_cast<AmplitudeAnalytics&>(amplitude).DaysOfPlaying(), days);
        EXPECT_EQ(Count(ServicesRun::Journal("Firebase"), "retention_1"), retention) << hours;
    }
    ServicesRun run(player, 50);
    KorvanePlugin& services = run.Start();
    // Four films reach the marks at one and three; the second and fourth must leave no "rew_"
    // entry.
    for (int film = 0; film < 4; film++)
        services.CallOnImpressionDataUpdate({.revenue = 0.01, .currency = "USD", .title = "af_rewarded"});
    Names told = ServicesRun::Journal("Firebase");
    std::erase_if(told, [](const std::string& name) { return !name.starts_with("rew_"); });
    EXPECT_THAT(told, ElementsAre("rew_1", "rew_3"));
}

// The limit counts letters, not bytes. Each Cyrillic letter takes two bytes in UTF-8, so a cut
// after two bytes would leave only one of them. A text exactly as long as the limit stays whole.
TEST(Networks, TextsAreCutAfterLetters) {
    EXPECT_EQ(FirebaseAnalytics::NormalizeLength("Суп", 2), "Су");
    EXPECT_EQ(FirebaseAnalytics::NormalizeLength("Soup", 4), "Soup");
}

// Only a clear 0 for this game silences the report. Names are compared without case or surrounding
// blanks, and the earlier 1 outweighs the later 0 in the first sheet. A value such as "soon" or an
// empty sheet leaves the report on.
TEST(Networks, ASheetSaysWhoHearsOfRevenue) {
    const Player player;
    const struct {
        const char* sheet;
        bool isTold;
    } cases[] = {{"other.game\t0\r\n ORG.EXAMPLE.GAME \t1\r\norg.example.game\t0", true},
                 {"org.example.game\tsoon", true},
                 {"", true},
                 {"org.example.game\t0", false}};
    for (const auto& each : cases) {
        // The cases share one folder, so old "LogPurchase" lines would otherwise be added to the
        // count, which must be exactly 0 or 1.
        std::filesystem::remove(player / "saves/journal.jsonl");
        ServicesRun run(player, 0, R"({"switchesSheet": "local:/sheet"})");
        run.Answer("local:/sheet", each.sheet);
        run.Start().CallOnImpressionDataUpdate({.revenue = 0.01, .currency = "USD", .title = "af_rewarded"});
        EXPECT_EQ(Count(ServicesRun::Journal("Facebook"), "LogPurchase"), each.isTold) << each.sheet;
    }
}

TEST(CurrencyConverter, ConvertsByTheRatesOfYesterday) {
    const Player player;
    ServicesRun run(player, 0, R"({"ratesServer": "local:", "ratesKey": "k3y"})");
    auto& converter = Program::Part<CurrencyConverter>();
    // The reply is registered under the address of a single day, so a right result also proves
    // which day was asked for. One of the rates is written as text and has to be read like a
    // number.
    run.Answer("local:/currency/2030-04-30/", R"({"rates": {"USD": 1.1, "RUB": "100.0", "XXX": 0}})");
    EXPECT_EQ(converter.ConvertToUSD("RUB", 100), 0);
    converter.Init();
    run.Run(0.1);
    // Rates are units per common base: 100 roubles / 100.0 * 1.1 = 1.1 dollars, and the code may
    // be in small letters. Before Init, for an unknown currency and for a rate of 0 the answer is
    // 0, so nothing is divided by zero.
    EXPECT_DOUBLE_EQ(converter.ConvertToUSD("rub", 100), 1.1);
    EXPECT_EQ(converter.ConvertToUSD("GBP", 100), 0);
    EXPECT_EQ(converter.ConvertToUSD("XXX", 100), 0);
}
