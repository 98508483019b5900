#include "Core/Trade/TradeButton.h"
#include "Core/RegisterCore.h"
#include "Core/Rewards/RewardButton.h"
#include "Core/Rewards/RewardsController.h"
#include "Core/Trade/MoneyIndicator.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeController.h"
#include "Core/Trade/TradeSlot.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Scope.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Core;
using namespace Engine;

namespace {

struct Buttons : testing::Test {
    Buttons() {
        RegisterCore();
        content.Write("Templates/Offer.json", R"({"name": "Offer", "Button": {}, "TradeButton": {"moneyLabel": "Price",
            "action": "PayIfAvailable", "money": {"$type": "Core.MoneyHard", "amount": 5},
                "onTraded": "Thanks: SceneObject.SetActive"},
            "RewardButton": {"rewardInfo": {"$type": "Core.MoneyRewardInfo", "money":
                {"$type": "Core.MoneySoft", "amount": 70}}},
            "kids": [{"name": "Price", "localize": "{0}"}, {"name": "Thanks", "active": false},
                     {"name": "Balance", "text": "", "MoneyIndicator": {"moneyText": "Balance",
                         "money": {"$type": "Core.MoneyHard"}}}]})");
        scope.Instance(*trade);
        scope.Single<StrictMessenger<RewardMessage>, IMessageSender<RewardMessage>, IMessageConsumer<RewardMessage>>();
        scope.Single<RewardsController>();
        offer = &Template("Offer").Make(Scenes::Current().Add("Test").Root(), &scope);
        button = offer->Get<TradeButton>();
        button->OnTraded.AddListener(button, [this](const Money&, bool success) { traded.push_back(success); });
        program.Loop().Step(0.1);
    }
    std::string TextOf(const char* child) { return offer->Find(child)->Get<Text>()->PlainText(); }
    void Earn(int hard) { trade->Earn(std::make_shared<MoneyHard>(hard)); }
    bool CanBePressed() { return button->Button()->IsInteractable(); }

    ContentFolder content;
    Program program{content.Options()};
    std::shared_ptr<TradeInfo> info = Make<TradeInfo>();
    std::shared_ptr<TradeSlot> slot = Make<TradeSlot>();
    Scope scope;
    std::shared_ptr<TradeController> trade = Make<TradeController>(scope, *info, *slot);
    SceneObject* offer;
    TradeButton* button;
    std::vector<bool> traded;
};

TEST_F(Buttons, CanBePressedWhileThePriceCanBePaid) {
    EXPECT_THAT(TextOf("Price"), testing::EndsWith("5"));
    EXPECT_THAT(TextOf("Balance"), testing::EndsWith("0"));
    EXPECT_FALSE(CanBePressed());
    EXPECT_EQ(button->WhyNot(), "tip_Hard");
    Earn(9);
    EXPECT_TRUE(CanBePressed());
    EXPECT_EQ(button->WhyNot(), "");
    EXPECT_THAT(TextOf("Balance"), testing::EndsWith("9"));
    button->SetInteractable(false, "closed");
    EXPECT_FALSE(CanBePressed());
    EXPECT_EQ(button->WhyNot(), "closed");
    button->SetInteractable(true);
    EXPECT_FALSE(offer->Find("Thanks")->IsActive());
    button->Button()->OnClick();
    EXPECT_TRUE(offer->Find("Thanks")->IsActive());
    EXPECT_FALSE(CanBePressed()) << "4 are left";

    button->SetMoney(std::make_shared<MoneyComplex>(
        std::vector<std::shared_ptr<IMoney>>{std::make_shared<MoneyHard>(4), std::make_shared<MoneySoft>(1)}));
    EXPECT_FALSE(CanBePressed());
    EXPECT_EQ(button->WhyNot(), "tip_Soft") << "the gems are there";
    trade->Earn(std::make_shared<MoneySoft>(1));
    EXPECT_TRUE(CanBePressed());
    button->SetMoney(nullptr);
    EXPECT_FALSE(button->IsTradable());
}

TEST_F(Buttons, TradesAsItIsTold) {
    struct Case {
        TradeButton::TradeAction action;
        int balance;
        std::vector<bool> traded;
        int left;
    };
    for (const Case& c :
         {Case{TradeButton::TradeAction::Pay, 4, {false}, 4}, Case{TradeButton::TradeAction::Pay, 5, {true}, 0},
          Case{TradeButton::TradeAction::NotPay, 4, {false}, 4}, Case{TradeButton::TradeAction::NotPay, 5, {}, 5},
          Case{TradeButton::TradeAction::Earn, 0, {true}, 5}}) {
        slot->GetMoney("Hard").Set(c.balance);
        traded.clear();
        button->SetAction(c.action);
        button->Button()->OnClick();
        EXPECT_EQ(traded, c.traded) << int(c.action) << " with " << c.balance;
        EXPECT_EQ(slot->GetMoney("Hard"), c.left);
    }
}

TEST_F(Buttons, SendsTheRewardOnceItIsPaid) {
    scope.Get<RewardsController>().SetEnabled(true);
    button->SetAction(TradeButton::TradeAction::Pay);
    button->Button()->OnClick();
    EXPECT_EQ(slot->GetMoney("Soft"), 0);
    Earn(5);
    button->Button()->OnClick();
    EXPECT_EQ(slot->GetMoney("Soft"), 70);
}

} // namespace
