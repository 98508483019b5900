#include "Core/RegisterCore.h"
#include "Core/Time/TimeInfo.h"
#include "Core/Time/TimeSlot.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeController.h"
#include "Core/Trade/TradeSlot.h"
#include "Core/Trade/TraderBehaviour.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Scope.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "tests/ContentFolder.h"
#include "tests/ProjectPath.h"

#include <gmock/gmock.h>

using namespace Core;
using Korvane::Persistence::DataPriority;

namespace {

Money Soft(double amount) {
    return std::make_shared<MoneySoft>(amount);
}
Money Complex(std::vector<std::shared_ptr<IMoney>> parts) {
    return std::make_shared<MoneyComplex>(std::move(parts));
}

// Pays when it is told to, as a video does.
struct SlowTrader : ITrader {
    std::string_view Currency() const override { return "Ads"; }
    Engine::EventBase* OnChanged() override { return &onChanged; }
    bool CanPay(const Money&) override { return true; }
    void Earn(const Money&) override {}
    void Pay(const Money&, const std::shared_ptr<TradeReactionBuilder>& outcome) override { running = outcome; }

    static void Describe(Engine::Description<SlowTrader>& d) {
        d.Named("SlowTrader");
        d.Bases<ITrader>();
    }

    Engine::Event<> onChanged;
    std::shared_ptr<TradeReactionBuilder> running;
};
struct MoneyAds : IMoney {
    std::string_view Currency() const override { return "Ads"; }
    double Amount() const override { return 0; }
    void SetAmount(double) override {}
    std::string Formatted() const override { return "video"; }
    std::shared_ptr<IMoney> Clone() const override { return std::make_shared<MoneyAds>(); }
};

struct Trade : testing::Test {
    double Balance(const std::string& currency) { return slot->GetMoney(currency); }

    ContentFolder content;
    Engine::Program program{content.Options()};
    std::shared_ptr<TradeInfo> info = Engine::Make<TradeInfo>();
    std::shared_ptr<TradeSlot> slot = Engine::Make<TradeSlot>();
    Engine::Scope scope;
    std::shared_ptr<TradeController> trade = Engine::Make<TradeController>(scope, *info, *slot);
};

} // namespace

TEST_F(Trade, PaysWhatTheBalanceHoldsAndNoMore) {
    trade->Earn(Soft(10));
    EXPECT_EQ(trade->Pay(Soft(11))->Result(), false);
    EXPECT_EQ(Balance("Soft"), 10);
    int successes = 0;
    trade->Pay(Soft(10))->OnFail({trade.get(), [] { FAIL(); }}).OnSuccess({trade.get(), [&] { successes++; }});
    EXPECT_EQ(successes, 1) << "the reaction came after the result";
    EXPECT_EQ(Balance("Soft"), 0);
    EXPECT_TRUE(trade->CanPay(std::make_shared<MoneyFree>()));
    EXPECT_FALSE(trade->CanPay(nullptr));
    EXPECT_EQ(trade->Pay(nullptr)->Result(), false);
}

TEST_F(Trade, PaysAllPartsOfAPriceOrNone) {
    const auto soft = [](double amount) { return std::make_shared<MoneySoft>(amount); };
    trade->Earn(Soft(10));
    trade->Earn(std::make_shared<MoneyHard>(3));
    EXPECT_FALSE(trade->CanPay(Complex({soft(6), soft(6)}))) << "both draw on the same ten";
    EXPECT_EQ(trade->Pay(Complex({soft(6), std::make_shared<MoneyHard>(2), soft(4)}))->Result(), true);
    EXPECT_EQ(Balance("Soft"), 0);
    EXPECT_EQ(Balance("Hard"), 1);
    EXPECT_EQ(trade->Pay(Complex({}))->Result(), true);

    const auto video = std::make_shared<SlowTrader>();
    trade->RegisterTrader(video);
    const auto outcome = trade->Pay(Complex({std::make_shared<MoneyHard>(1), std::make_shared<MoneyAds>()}));
    EXPECT_EQ(outcome->Result(), std::nullopt);
    EXPECT_EQ(Balance("Hard"), 0);
    video->running->SetResult(false);
    EXPECT_EQ(outcome->Result(), false);
    EXPECT_EQ(Balance("Hard"), 1) << "given back";
}

TEST_F(Trade, ARegisteredTraderTakesOverWithTheListeners) {
    int changes = 0;
    const Engine::Callback<void()> listener(trade.get(), [&] { changes++; });
    trade->ListenChanged("Ads", listener);
    const auto video = std::make_shared<SlowTrader>();
    trade->RegisterTrader(video);
    EXPECT_EQ(trade->TryGetTrader("Ads"), video.get());
    EXPECT_EQ(changes, 1) << "another trader, another balance";
    video->onChanged();
    EXPECT_EQ(changes, 2);

    EXPECT_THROW(trade->RegisterTrader(std::make_shared<SlowTrader>()), std::invalid_argument);
    trade->UnregisterTrader(std::make_shared<SlowTrader>());
    EXPECT_EQ(trade->TryGetTrader("Ads"), video.get()) << "only the registered one can leave";
    trade->UnregisterTrader(video);
    trade->ForgetChanged("Ads", listener);
    video->onChanged();
    EXPECT_EQ(changes, 2);
    trade->ForgetChanged("Gems", listener);
    EXPECT_FALSE(slot->money.Contains("Gems"));
}

TEST_F(Trade, GivesTheInitialMoneyOnceAndAgainAfterAReset) {
    info->initialAppMoney = {std::make_shared<MoneyHard>(50)};
    info->initialUserMoney = {std::make_shared<MoneySoft>(7)};
    trade->Start();
    trade->Start();
    EXPECT_EQ(Balance("Hard"), 50);
    EXPECT_EQ(Balance("Soft"), 7);
    slot->Reset(DataPriority::App);
    EXPECT_EQ(Balance("Hard"), 0);
    EXPECT_EQ(Balance("Soft"), 7) << "what every player gets is kept";
    trade->Start();
    EXPECT_EQ(Balance("Hard"), 50);
    EXPECT_EQ(Balance("Soft"), 7);
}

TEST_F(Trade, AResetCanLeaveTheBalancesToSomebodyElse) {
    slot->customMoneyReset = {trade.get(), [](TradeSlot& reset, DataPriority priority) {
                                  if (priority == DataPriority::Company)
                                      reset.GetMoney("Soft").Set(1);
                              }};
    trade->Earn(Soft(10));
    for (const auto& [priority, left] : {std::pair(DataPriority::App, 10), {DataPriority::Company, 1}}) {
        slot->Reset(priority);
        EXPECT_EQ(Balance("Soft"), left);
    }
}

TEST_F(Trade, NobodyBeginsWithDebts) {
    slot->GetMoney("Hard").Set(-5);
    trade->Start();
    EXPECT_EQ(Balance("Hard"), 0);
}

TEST(MoneyKinds, RoundAndShowThemselves) {
    const Engine::Program program;
    EXPECT_EQ(MoneySoft(5).Multiply(1.5)->Amount(), 8);
    EXPECT_EQ(MoneySoft(5).Multiply(0.5)->Amount(), 2);
    MoneyHard hard;
    for (const auto& [written, stored] : {std::pair(2.5, 3), {2.4, 2}, {-0.7, 0}, {-1.7, -1}}) {
        hard.SetAmount(written);
        EXPECT_EQ(hard.Amount(), stored) << written;
    }
    const MoneyComplex price({std::make_shared<MoneySoft>(1500), std::make_shared<MoneyHard>(3)});
    EXPECT_EQ(price.Formatted(), "<style=Soft>1.5K</style> <style=Hard>3</style>");
}

TEST_F(Trade, ASceneBringsItsTraderWhileItIsActive) {
    Engine::Class::Register<SlowTrader, TraderBehaviour>();
    scope.Instance(*trade);
    content.Write("Templates/Till.json",
                  R"({"name": "Till", "active": false, "TraderBehaviour": {"trader": {"$type": "SlowTrader"}}})");
    Engine::SceneObject& till = Engine::Template("Till").Make(Engine::Scenes::Current().Add("Test").Root(), &scope);
    till.SetActive(true);
    ITrader* const registered = trade->TryGetTrader("Ads");
    EXPECT_TRUE(dynamic_cast<SlowTrader*>(registered));
    till.SetActive(false);
    EXPECT_NE(trade->TryGetTrader("Ads"), registered);
}

TEST(CoreSlots, KeepTheirFormAndAreSavedAfterEveryChange) {
    const Engine::Program program;
    Engine::Class::Register<TradeSlot, TimeSlot>();
    TradeSlot trade;
    trade.Reinit();
    trade.GetMoney("Soft").Set(1.5);
    EXPECT_TRUE(trade.IsDirty(0));
    EXPECT_EQ(Engine::ToJson(trade).Dump(), R"({"#":0,"$":{"Soft":1.5},"AppMoneyGiven":false,"UserMoneyGiven":false})");

    TimeSlot time;
    time.Reinit();
    time.SetTimer("B", Engine::DateTime(2026, 5, 1, 12, 0, 0, Engine::DateKind::Utc));
    time.SetTimer("A", Engine::DateTime(2026, 5, 1, 11, 0, 0, Engine::DateKind::Utc));
    EXPECT_THAT(
        Engine::ToJson(time).Dump(),
        testing::EndsWith(R"("Absence":{"CheckTime":"0001-01-01T00:00:00"},"timers":[)"
                          R"({"id":"A","time":"2026-05-01T11:00:00Z"},{"id":"B","time":"2026-05-01T12:00:00Z"}]})"));
    const auto changes = {std::function<void()>([&] { time.TryRemoveTimer("A"); }),
                          std::function<void()>([&] { time.SetTimer("B", Engine::DateTime::Max()); }),
                          std::function<void()>([&] { time.absence.checkTime.Set(Engine::DateTime::Max()); })};
    for (const auto& change : changes) {
        time.UnsetDirty(0);
        change();
        EXPECT_TRUE(time.IsDirty(0));
    }
}

TEST(CoreInfos, TimersAreLookedAtOnceASecondAtLeast) {
    const std::pair<const char*, double> cases[] = {{"0.01", 0}, {"0.3", 1 / 3.0}, {"1", 1}, {"2", 1}};
    for (const auto& [authored, interval] : cases) {
        const ContentFolder content;
        content.Write("Resources/TimeInfo.json",
                      std::string(R"({"$type": "Core.TimeInfo", "timerUpdateInterval": )") + authored + "}");
        const Engine::Program program(content.Options());
        RegisterCore();
        EXPECT_EQ(Engine::Assets::Load<TimeInfo>("TimeInfo")->TimerUpdateInterval(), interval) << authored;
    }
}

TEST(CoreInfos, OfTheGameLoad) {
    const Engine::Program program({.contentFolders = {ProjectPath("Assets")}});
    RegisterCore();
    EXPECT_EQ(Engine::Assets::Load<TradeInfo>("Infos/TradeInfo")->initialAppMoney.at(0)->Currency(), "Hard");
    EXPECT_EQ(Engine::Assets::Load<TimeInfo>("Infos/TimeInfo")->TimerUpdateInterval(), 1);
}
