#include "Core/Ads/AdsContext.h"
#include "Core/RegisterCore.h"
#include "Core/Trade/MoneyAds.h"
#include "engine/device/Input.h"
#include "engine/device/Journal.h"
#include "engine/runtime/Scope.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "packages/publisher-services/Ads/Film.h"
#include "packages/publisher-services/Ads/MediationClient.h"
#include "packages/publisher-services/KorvanePlugin.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

#include <ranges>
#include <set>

using namespace Core;
using Korvane::Services::Film;
using testing::ElementsAre;

namespace {

struct Ads : testing::Test {
    Ads() {
        content.Write("Templates/Ads/Film.json", R"({"Film": {"seconds": 2}})");
        Korvane::Services::RegisterPublisherServices();
        content.Write("Templates/Services.json", R"({"KorvanePlugin": {"adInitDelayTime": 0}})");
        content.Write("Resources/KorvaneIDSettings.json",
                      R"({"$type": "Korvane.Services.KorvaneIDSettings", "params": {"applovin_rewarded": "films"}})");
        Engine::Template("Services").Make(Engine::Scenes::Current().Lasting());
        ads = Engine::Make<AdsController>(info, slot);
        ads->OnRewardedVideoWillShow.AddListener(ads.get(), [this](std::string place) { told.push_back(place); });
        ads->OnRewardedVideoShowed.AddListener(ads.get(), [this](std::string place, bool success) {
            told.push_back(place + (success ? " watched" : " left"));
        });
        scope.Instance(*ads);
        scope.Inject(trader);
    }
    void Pay(const std::string& context = "") {
        outcome = std::make_shared<TradeReactionBuilder>();
        trader.Pay(std::make_shared<MoneyAds>(context), outcome);
    }
    static Film* Playing() { return Engine::Scenes::Current().FindFirst<Film>(); }

    ContentFolder content;
    Engine::Program program{[this] {
        Engine::ProgramOptions options = content.Options();
        options.saveFolder = content.Path() / "save";
        return options;
    }()};
    AdsInfo info;
    AdsSlot slot;
    std::shared_ptr<AdsController> ads;
    Engine::Scope scope;
    TraderAds trader;
    std::shared_ptr<TradeReactionBuilder> outcome;
    std::vector<std::string> told;
};

} // namespace

TEST_F(Ads, AVideoWatchedToTheEndPays) {
    std::vector<bool> changes;
    trader.OnChanged()->AddBaseListener(ads.get(), [&] { changes.push_back(trader.CanPay(nullptr)); });
    EXPECT_FALSE(trader.CanPay(nullptr)) << "none is loaded yet";
    program.Loop().Run(1.2);
    EXPECT_THAT(changes, ElementsAre(true));

    program.Loop().timeScale = 0;
    Pay("Gift");
    EXPECT_EQ(ads->CurrentContextName(), "Gift");
    program.Loop().Run(2.1);
    EXPECT_EQ(outcome->Result(), std::nullopt) << "the film is still on";
    program.Loop().Run(5);
    EXPECT_EQ(outcome->Result(), true);
    EXPECT_EQ(ads->CurrentContextName(), "Unknown");
    EXPECT_THAT(told, ElementsAre("Gift", "Gift watched"));
    EXPECT_THAT(changes, ElementsAre(true, false, true)) << "the next one is ready";

    std::vector<std::string> requests;
    for (const Engine::Json& line : Engine::Program::Part<Engine::Journal>().Read())
        if (line.Find("service")->AsText() == "Ads")
            requests.push_back(line.Find("request")->AsText());
    EXPECT_THAT(requests, ElementsAre("Initialize", "Load", "Show", "Reward", "Load"));
}

TEST_F(Ads, FilmsPlayByTurns) {
    for (const std::string name : {"Film", "Film2", "Film3"})
        content.Write("Templates/Ads/" + name + ".json", R"({"name": ")" + name + R"(", "Film": {"seconds": 2}})");
    std::vector<std::string> names;
    for (int showing = 0; showing < 6; showing++) {
        Film& film = Film::Show();
        names.push_back(film.Object().name);
        film.Close();
    }
    EXPECT_THAT(std::set(names.begin(), names.begin() + 3), ElementsAre("Film", "Film2", "Film3"));
    EXPECT_TRUE(std::ranges::equal(names | std::views::drop(3), names | std::views::take(3)))
        << "then from the beginning";
}

TEST_F(Ads, LeavingAVideoFailsThePaymentASecondLater) {
    program.Loop().Run(1.2);
    Pay();
    program.Loop().Run(1);
    int heard = 0;
    const auto listen = [&] { heard += Engine::Program::Part<Engine::Input>().WentDown(Engine::Key::Back); };
    program.Loop().On(Engine::Phase::Late).AddListener(ads.get(), listen);
    Engine::Program::Part<Engine::Input>().Press(Engine::Key::Back);
    program.Loop().Run(0.1);
    EXPECT_FALSE(Playing());
    EXPECT_EQ(heard, 0) << "the back key belongs to the film";
    EXPECT_EQ(outcome->Result(), std::nullopt) << "the reward may still come";
    program.Loop().Run(2.1);
    EXPECT_EQ(outcome->Result(), false);
    EXPECT_THAT(told, ElementsAre("Unknown", "Unknown left"));
}

TEST_F(Ads, WhoLeavesAVideoForAnotherLeavesItsPlaceToo) {
    using Korvane::Services::MediationClient;
    program.Loop().Run(1.2);
    for (const char* const place : {"Gift", "Bank", ""}) {
        Pay(place);
        Engine::Program::Part<MediationClient>().Load(MediationClient::Kind::Rewarded, "films");
        program.Loop().Run(1.2);
        Playing()->Close();
        program.Loop().Run(0.5);
        ASSERT_EQ(outcome->Result(), std::nullopt) << "the reward may still come";
        ASSERT_TRUE(trader.CanPay(nullptr)) << "the next one is ready";
    }
    program.Loop().Run(2.2);
    EXPECT_THAT(told, ElementsAre("Gift", "Bank", "Gift left", "Unknown", "Bank left", "Unknown left"));
    EXPECT_EQ(ads->CurrentContextName(), "Unknown");
}

TEST_F(Ads, AVideoThatCantBeShownEndsThePayment) {
    program.Loop().Run(1.2);
    std::filesystem::remove_all(content.Path() / "Templates");
    Pay("Gift");
    program.Loop().Run(2.2);
    EXPECT_EQ(outcome->Result(), false);
    EXPECT_EQ(ads->CurrentContextName(), "Unknown");
    EXPECT_TRUE(trader.CanPay(nullptr)) << "the next one is ready";
}

TEST_F(Ads, WhoGotRidOfVideosPaysAtOnce) {
    ads->IsRewardedVideoBypass().Set(true);
    EXPECT_TRUE(trader.CanPay(nullptr));
    Pay();
    EXPECT_EQ(outcome->Result(), true);
    EXPECT_TRUE(told.empty());
    const auto price = std::make_shared<MoneyAds>();
    scope.Inject(*price);
    EXPECT_EQ(price->Formatted(), "<style=AdsBypass>MoneyAds_AdsBypass</style>");
    EXPECT_EQ(MoneyAds().Formatted(), "<style=Ads>MoneyAds</style>");
}

TEST_F(Ads, InterstitialsKeepTheirDistance) {
    const auto answer = [this] {
        Engine::Log::Clear();
        ads->ShowInterstitial();
        return Engine::Log::Entries().back().text;
    };
    const std::string shows = "AdsController: Interstitial is going to show at 'Unknown'";
    program.Loop().Run(30);
    EXPECT_EQ(answer(), "AdsController: Interstitial Ads is skipped due to cooldown, rest=15.0s/45.0s");
    program.Loop().Run(16);
    EXPECT_EQ(answer(), shows);
    program.Loop().Run(74);
    EXPECT_THAT(answer(), testing::HasSubstr("rest=1.0s"));
    ads->BlockInterstitialTemporal("Tutorial");
    program.Loop().Run(50);
    EXPECT_EQ(answer(), "AdsController: Interstitial Ads is bypassed");
    ads->UnblockInterstitialTemporal("Tutorial");
    EXPECT_THAT(answer(), testing::HasSubstr("rest=45.0s"));
}

TEST_F(Ads, PlacesAreLeftInOrder) {
    Engine::SceneObject& shop = Engine::Scenes::Current().Lasting().AddChild("Shop");
    const auto bank = ads->RetainContext("Bank"), offer = ads->RetainContext("Offer");
    EXPECT_EQ(Engine::Log::Entries().back().text, "AdsController: Context is changed to 'Offer/Bank'");
    ads->ReleaseContext(bank);
    EXPECT_EQ(Engine::Log::Entries().back().text, "AdsController: Top context is 'Offer' while removing 'Bank'");
    ads->ReleaseContext(offer);
    EXPECT_EQ(ads->CurrentContextName(), "Bank");
    const auto nameless = ads->RetainContext("");
    EXPECT_EQ(ads->CurrentContextName(), "Unknown");
    ads->ReleaseContext(nameless);
    ads->ReleaseContext(bank);
    ads->ReleaseContext(bank);
    EXPECT_EQ(Engine::Log::Entries().back().text, "AdsController: Already no contexts while removing 'Bank'");

    RegisterCore();
    content.Write("Templates/Shop.json", R"({"AdsContext": {"name": "Shop"}})");
    Engine::SceneObject& window = Engine::Template("Shop").Make(shop, &scope);
    program.Loop().Run(0.1);
    EXPECT_EQ(ads->CurrentContextName(), "Shop");
    window.Destroy();
    program.Loop().Run(0.1);
    EXPECT_EQ(ads->CurrentContextName(), "Unknown");
}
