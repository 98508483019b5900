#include "Core/Ads/AdsController.h"
#include "Core/Rewards/RewardController.h"
#include "Core/Rewards/RewardsController.h"
#include "Core/Trade/TradeController.h"
#include "Core/Trade/TradeSlot.h"
#include "Game/Controller/Bank/BankController.h"
#include "Game/Controller/Bonuses/BonusesController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Necessities/NecessitiesController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Bonuses/BonusKinds.h"
#include "Game/Data/Bonuses/BonusRewardInfo.h"
#include "Game/Data/Bonuses/BonusesSlot.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Units/UnitInfo.h"
#include "tests/Assets/Scripts/Game/Controller/Returning.h"

using namespace Game;
using namespace Game::Controller;
using testing::ElementsAre;

namespace {

constexpr char Kinds[] = R"({"all": [
    {"name": "Pillows", "$type": "Game.Data.IncomeBonus", "rate": 0.5},
    {"name": "Night", "$type": "Game.Data.BankBonus", "hours": 1.5},
    {"name": "Hum", "$type": "Game.Data.BuildDurationBonus",
     "effect": {"param": "UpgradeDuration", "isMultiplier": true, "value": -0.1}},
    {"name": "Desk", "$type": "Game.Data.StaffCapacityBonus", "effect": {"param": "StaffCapacity", "value": 2}},
    {"name": "Lamp", "$type": "Game.Data.ResearchSpeedBonus", "effect": {"param": "ResearchSpeed", "value": 30}},
    {"name": "Boots", "$type": "Game.Data.StaffSpeedBonus", "unitsGroup": "Staff",
     "effect": {"param": "Hp", "isMultiplier": true, "value": 0.5}},
    {"name": "Ear", "$type": "Game.Data.RemoveAdsBonus"},
    {"name": "Shake", "$type": "Game.Data.StaffPriceBonus",
     "effect": {"param": "MoneySoft", "isMultiplier": true, "value": -0.1}},
    {"name": "Gems", "$type": "Game.Data.MoneyBonus", "money": {"$type": "Core.MoneyHard", "amount": 7}}]})";

struct Bonuses : Returning {
    Bonuses() {
        content.Write("Resources/Ids/Bonuses.json", Kinds);
        content.Write("Resources/Infos/ResearchGeneralInfo.json", R"({"$type": "Game.Data.ResearchGeneralInfo"})");
        content.Write("Resources/Infos/RoyalMusterInfo.json", R"({"$type": "Game.Data.RoyalMusterInfo"})");
        Restart();
    }
    void Restart() {
        Returning::Restart();
        City().Open();
        resort->Step();
    }
    static Data::Bonus& Named(std::string_view name) { return *Data::Bonuses::TryGet(name); }
    BonusesController& In(std::string_view location) { return (*resort)[location].Get<BonusesController>(); }
    double Gems() { return resort->Get<Core::TradeSlot>().GetMoney("Hard"); }
    static std::vector<std::string> Logged(std::string_view text) {
        std::vector<std::string> found;
        for (const Engine::LogEntry& entry : Engine::Log::Entries())
            if (entry.text.starts_with(text))
                found.push_back(entry.text.substr(text.size()));
        return found;
    }
};

} // namespace

TEST_F(Bonuses, GiveWhatTheyPromiseAsLongAsTheyLast) {
    resort->Get<LocationsController>().Own(*Data::LocationIds::TryGet("Harbor"));
    const auto city = (*resort)["City"], harbor = (*resort)["Harbor"]; // nobody is paid there yet
    city->SetActive(true);
    const auto staff = city.Get<UnitsController>().Get(Data::UnitsGroups::TryGet("Staff"));
    ASSERT_FALSE(staff.empty());
    const struct {
        std::string_view bonus;
        std::function<double()> value;
        double factor, addition;
    } cases[] = {
        {"Pillows", [&] { return double(harbor.Param("MoneyGeneration")); }, 1.5, 0},
        {"Night", [&] { return double(*city.Get<BankController>().BankDuration()); }, 1, 5400},
        {"Hum", [&] { return double(*city.Module("Room", 1).TryGetUpgradeDuration()); }, 0.9, 0},
        {"Desk", [&] { return double(city.Param("StaffCapacity")); }, 1, 2},
        {"Lamp", [&] { return double(city.Param("ResearchSpeed")); }, 1, 30},
        {"Boots", [&] { return double(*staff[0]->TryGetParam(Data::ParamIds::TryGet("Hp"))); }, 1.5, 0},
        {"Ear", [&] { return resort->Get<Core::AdsController>().IsRewardedVideoBypass() ? 1.0 : 0.0; }, 0, 1},
    };
    for (const auto& [name, value, factor, addition] : cases) {
        const double before = value();
        In("City").Activate(Named(name));
        EXPECT_DOUBLE_EQ(value(), before * factor + addition) << name;
        In("City").RemoveBonus(Named(name));
        EXPECT_DOUBLE_EQ(value(), before) << name;
    }
}

TEST_F(Bonuses, BelongToAllLocations) {
    resort->Get<LocationsController>().Own(*Data::LocationIds::TryGet("Harbor"));
    const double gems = Gems();
    Engine::Log::Clear();
    In("City").Activate(Named("Gems"));
    In("City").Activate(Named("Gems"));
    In("City").Activate(Named("Shake"));
    EXPECT_EQ(Gems(), gems + 7) << "paid once, where the player got it";
    EXPECT_TRUE(In("Harbor").IsActive(Named("Shake")));
    EXPECT_EQ(In("Harbor").Get<Data::StaffPriceBonus>().size(), 1);
    EXPECT_THAT(Logged("Bonuses: activating "), ElementsAre("new Gems", "old Gems", "new Shake", "old Shake"));

    Restart();
    EXPECT_EQ(Gems(), gems + 7);
    EXPECT_THAT(Logged("Bonuses: activating "), ElementsAre("old Gems", "old Shake", "old Gems", "old Shake"));
    In("Harbor").RemoveBonus(Named("Gems"));
    EXPECT_THAT(Logged("Remove - "), ElementsAre("MoneyBonus::Gems"));
    EXPECT_FALSE(In("City").IsActive(Named("Gems")));
    In("Harbor").Activate(Named("Gems"));
    EXPECT_TRUE(In("City").IsActive(Named("Gems")));
    EXPECT_EQ(Gems(), gems + 14);
}

TEST_F(Bonuses, WaitForThePlayer) {
    const auto city = (*resort)["City"];
    IParamsContainer& guard = *city.Get<UnitsController>().Get(Data::UnitsGroups::TryGet("Staff")).at(0);
    const double before = *guard.TryGetParam(Data::ParamIds::TryGet("Hp"));
    In("City").Activate(Named("Boots"));
    EXPECT_EQ(*guard.TryGetParam(Data::ParamIds::TryGet("Hp")), before);
    city->SetActive(true);
    EXPECT_EQ(*guard.TryGetParam(Data::ParamIds::TryGet("Hp")), before * 1.5);
    In("City").RemoveBonus(Named("Boots"));
    In("City").Activate(Named("Boots"));
    In("City").RemoveBonus(Named("Boots"));
    city->SetActive(true);
    EXPECT_EQ(*guard.TryGetParam(Data::ParamIds::TryGet("Hp")), before);
}

TEST_F(Bonuses, ComeAsRewardsOnce) {
    const auto reward = (*resort)["City"].Get<Core::RewardsController>().Resolve(
        std::make_shared<Data::BonusRewardInfo>(&Named("Pillows")));
    EXPECT_TRUE(reward->CanBeDelivered());
    reward->Deliver();
    EXPECT_FALSE(reward->CanBeDelivered());
    EXPECT_TRUE(In("City").IsActive(Named("Pillows")));
}
