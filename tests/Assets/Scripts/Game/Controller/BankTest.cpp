#include "Resort.h"

#include "Core/Time/TimeUtility.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Bank/BankController.h"
#include "Game/Controller/Modules/ConstructionsController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/ParamAccumulator.h"
#include "Game/Controller/Params/ParamTrader.h"
#include "engine/device/Http.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Game::Controller;
using Engine::DateTime;
using Engine::TimeSpan;

namespace {

constexpr char NoTimeServer[] = R"({"timeServer": "http://127.0.0.1:9/"})";

// The city while the player looks at it.
class City : public Resort {
public:
    City(const std::filesystem::path& folder, DateTime date, const char* settings = "")
        : Resort({.saveFolder = folder, .settings = settings, .startDate = date.Ticks()}) {
        place.Open();
        Engine::Scope& scope = place.Get<Engine::Scope>();
        scope.Inject(*trader);
        Get<Core::TradeController>().RegisterTrader(trader);
        place->SetActive(true);
        for (int i = 0; i < 10; ++i)
            Step();
    }
    const BankReward& Reward() const { return place.Get<BankController>().Reward(); }
    double Money() const { return place.Param("MoneySoft"); }
    void Collect(float multiplier = 1) { place.Get<BankController>().ApplyReward(multiplier); }

    Place place = (*this)["City"];
    std::shared_ptr<ParamTrader> trader = Engine::Make<ParamTrader>();
};

struct Away {
    const char* name;
    TimeSpan time;
    double paidSeconds;
};

class BankPays : public testing::TestWithParam<Away> {};

const DateTime Start(2026, 12, 24, 18);

} // namespace

TEST_P(BankPays, ForTheAbsenceOnce) {
    const ContentFolder folder;
    double money = 0, income = 0;
    {
        City city(folder.Path(), Start);
        EXPECT_FALSE(city.Reward().IsAny());
        city.Run(TimeSpan(0, 30, 0));
        money = city.Money();
        income = city.place.Param("MoneyGeneration");
        city.Save();
    }
    const DateTime back = Start + TimeSpan(0, 0, 30) + GetParam().time;
    {
        City city(folder.Path(), back);
        EXPECT_EQ(city.Money(), money);
        const Core::Absence absence = city.Reward().absence;
        EXPECT_NEAR(absence.duration.TotalSeconds(), GetParam().paidSeconds, 0.5);
        // A real second is a minute in the city, which runs for a moment before the absence is measured.
        const double earned = income * absence.duration.TotalSeconds() / 60;
        city.Collect(2);
        EXPECT_NEAR(city.Money(), money + 2 * earned, income / 600);
        money = city.Money();
        city.Collect();
        city.Step();
        EXPECT_FALSE(city.Reward().IsAny());
        EXPECT_EQ(city.Money(), money);
        city.Save();
    }
    City city(folder.Path(), back);
    EXPECT_FALSE(city.Reward().IsAny());
    EXPECT_EQ(city.Money(), money);
}

INSTANTIATE_TEST_SUITE_P(All, BankPays,
                         testing::Values(Away{"TenMinutes", TimeSpan(0, 10, 0), 600},
                                         Away{"ThreeHours", TimeSpan(3, 0, 0), 3600},
                                         Away{"ThreeDays", TimeSpan(72, 0, 0), 3600},
                                         Away{"ClockSetBack", TimeSpan(-24, 0, 0), 0}),
                         [](const auto& away) { return away.param.name; });

TEST(Bank, WaitsForTheTimeServer) {
    const ContentFolder folder;
    City(folder.Path(), Start).Save();
    const DateTime back = Start + TimeSpan(0, 10, 0);
    double money = 0;
    {
        City city(folder.Path(), back, NoTimeServer);
        money = city.Money();
        EXPECT_TRUE(city.Reward().IsAny());
        city.Collect();
        EXPECT_EQ(city.Money(), money);
        city.Save();
    }
    City city(folder.Path(), back);
    EXPECT_NEAR(city.Reward().absence.duration.TotalSeconds(), 600, 0.5);
    city.Collect();
    EXPECT_NEAR(city.Money(), money + 10 * city.place.Param("MoneyGeneration"), 1);
    city.Collect();
    EXPECT_NEAR(city.Money(), money + 10 * city.place.Param("MoneyGeneration"), 1);
}

TEST(Bank, TakesNothingBackThatItHasOffered) {
    const ContentFolder folder;
    City(folder.Path(), Start).Save();
    City city(folder.Path(), Start + TimeSpan(0, 10, 0));
    auto& income = dynamic_cast<ParamAccumulator&>(city.place.Param("MoneyGeneration"));
    const auto worth = [&] { return city.Reward().money[0]->Amount(); };
    const double usual = worth();
    income.Multiply("Festival", 1);
    EXPECT_GT(worth(), usual);
    income.UnMultiply("Festival");
    EXPECT_EQ(worth(), usual) << "nobody has read it yet";
    city.place.Get<BankController>().Offer();
    income.Multiply("Festival", 1);
    const double offered = worth(), before = city.Money();
    income.UnMultiply("Festival");
    EXPECT_EQ(worth(), offered);
    city.Collect();
    EXPECT_DOUBLE_EQ(city.Money(), before + offered);
}

TEST(Bank, OffersNothingForAClockThatIsAhead) {
    const ContentFolder folder;
    City(folder.Path(), Start).Save();
    City city(folder.Path(), Start + TimeSpan(0, 50, 0), R"({"timeServer": "local:/late"})");
    const auto minutes = [&] { return city.Reward().money[0]->Amount() / city.place.Param("MoneyGeneration"); };
    EXPECT_NEAR(minutes(), 50, 1);
    city.place.Get<BankController>().Offer();
    const double now = Core::TimeUtility::ToEpoch(Start + TimeSpan(0, 10, 0));
    city.program.Part<Engine::Http>().Answer(
        "local:/late",
        {&city.place.Get<BankController>(), [now] { return Engine::HttpResponse{.body = Engine::FormatNumber(now)}; }});
    city.program.Loop().Run(10, 0.5);
    EXPECT_NEAR(minutes(), 10, 1);
}

TEST(Bank, CoversMoreWithBonuses) {
    const ContentFolder folder;
    City(folder.Path(), Start).Save();
    City city(folder.Path(), Start + TimeSpan(3, 0, 0));
    const auto& absence = city.Reward().absence;
    auto& bank = city.place.Get<BankController>();
    EXPECT_EQ(absence.duration, TimeSpan(1, 0, 0));
    bank.AddBankDuration("Vault", TimeSpan(0, 30, 0));
    EXPECT_EQ(absence.duration, TimeSpan(1, 30, 0));
    bank.RemoveBankDuration("Vault");
    EXPECT_EQ(absence.duration, TimeSpan(1, 0, 0));
}

TEST(Bank, HoldsMoreOnceTheWelcomeDeskIsBetter) {
    const ContentFolder folder;
    {
        City city(folder.Path(), Start);
        ModuleController& desk = city.place.Module("Registration");
        std::vector<double> hours;
        while (desk.Level() < 14) {
            hours.push_back(*city.place.Get<BankController>().BankDuration() / 3600);
            desk.Upgrade();
        }
        EXPECT_THAT(hours, testing::ElementsAre(1, 1, 1, 1.5, 1.5, 1.5, 1.5, 1.5, 1.5, 1.5, 1.5, 1.5, 2));
        city.Save();
    }
    {
        Resort resort({.saveFolder = folder.Path(), .startDate = Start.Ticks()});
        const auto held = [place = resort["City"]] { return place->Absence().DurationMax(); };
        EXPECT_EQ(held(), TimeSpan(2, 0, 0)) << "the map shows it before the place was open";
        resort["City"].Open();
        EXPECT_EQ(held(), TimeSpan(2, 0, 0)) << "the desk counts once";
        resort["City"].Module("Registration").Reset();
        EXPECT_EQ(held(), TimeSpan(1, 0, 0));
    }
    City city(folder.Path(), Start + TimeSpan(8, 0, 0));
    EXPECT_EQ(city.Reward().absence.duration, TimeSpan(2, 0, 0)) << "also for who has that desk already";
}

TEST(Bank, LetsConstructionsCatchUp) {
    const ContentFolder folder;
    City(folder.Path(), Start).Save();
    City city(folder.Path(), Start + TimeSpan(0, 10, 0));
    auto& constructions = city.place.Get<ConstructionsController>();
    EXPECT_EQ(constructions.Consume(5), 0);
    city.Collect();
    for (int i = 0; i < 20; ++i) {
        EXPECT_EQ(constructions.Consume(10), 10) << i;
        city.Step();
    }
    for (int i = 0; i < 11; ++i)
        city.Step();
    EXPECT_EQ(constructions.Consume(5), 0);
}

// Each location earns every hour, whoever looks at it, and the bank has its hour for those who come back.
TEST(Bank, PaysForAVisitElsewhereOnTopOfWhatTheLocationEarned) {
    const ContentFolder folder;
    City city(folder.Path(), Start);
    const double money = city.Money(), income = city.place.Param("MoneyGeneration");
    city.place->SetActive(false);
    city.Run(TimeSpan(72, 0, 0)); // more than a real hour
    EXPECT_EQ(city.Money(), money + 72 * income);
    city.place->SetActive(true);
    city.Step();
    ASSERT_EQ(city.Reward().money.size(), 1u);
    EXPECT_NEAR(city.Reward().money[0]->Amount(), 60 * income, 0.001 * income);
    city.Collect();
    EXPECT_NEAR(city.Money(), money + 132 * income, 0.001 * income);
    for (int i = 0; i < 3; ++i)
        city.Step();
    EXPECT_FALSE(city.Reward().IsAny());
}

TEST(Bank, ADateThatWasOnceAMonthAheadCostsNothingLater) {
    const ContentFolder folder;
    City(folder.Path(), Start).Save();
    {
        City ahead(folder.Path(), Start + TimeSpan(30 * 24, 0, 0));
        EXPECT_EQ(ahead.Reward().absence.duration, TimeSpan(1, 0, 0));
        ahead.Collect();
        ahead.Step();
        ahead.Save();
    }
    {
        City back(folder.Path(), Start + TimeSpan(0, 10, 0));
        EXPECT_FALSE(back.Reward().IsAny());
        back.Save();
    }
    City later(folder.Path(), Start + TimeSpan(0, 30, 0));
    EXPECT_NEAR(later.Reward().absence.duration.TotalSeconds(), 20 * 60, 1);
}

// A slow moment is no absence, also for a player who never was away.
TEST(Bank, PaysNothingForAStall) {
    const ContentFolder folder;
    City city(folder.Path(), Start);
    city.program.Loop().longestFrame = 1.0 / 3;
    city.Step(3);
    for (int i = 0; i < 10; ++i)
        city.Step();
    EXPECT_FALSE(city.Reward().IsAny());
}
