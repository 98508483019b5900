#include "Screen.h"

#include "Core/Trade/MoneyKinds.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/UI/Params/ParamsUITargetProvider.h"
#include "Game/UI/Rewards/RewardUIEffects.h"
#include "Game/UI/Rewards/RewardUIEffectsCanvas.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"

namespace Game::UI {

using namespace Engine;

namespace {

class RewardEffectsTest : public ScreenTest {
protected:
    // Coins take that long to arrive.
    void Open(float lifetime) {
        content.Write("Templates/Coin.json", R"({"name": "Coin", "size": [5, 5]})");
        content.Write("Templates/Spark.json", R"({"name": "Spark", "size": [5, 5]})");
        content.Write("Templates/Amount.json", R"({"name": "Amount", "text": "",
            "RewardTextView": {"infoText": "", "positivePrefix": "+", "negativePrefix": "less "}})");
        content.Write("Templates/Sky.json", Format(R"({{"Canvas": {{}}, "RewardUIEffectsCanvas": {{}},
            "ParamsUITargetProvider": {{}}, "kids": [{{"name": "Counter", "at": "top-left 0 0 9 9"}}],
            "RewardUIEffects": {{"rewardTextDatas": [{{"paramName": "Soft", "prefab": "Amount"}}],
                "rewardEffects": [{{"paramName": "Soft",
                "trailParticle": {{"prefab": "Coin", "lifetime": {0}, "costPerUnit": 100, "limit": 10}},
                "landingParticles": {{"prefab": "Spark", "lifetime": 99, "shouldSpawnOnce": true}}}}]}}}})",
                                                   lifetime));
        scope.Instance(*Assets::Load<Data::ParamsInfo>("Infos/ParamsInfo"));
        scope.Factory<ParamsUITargetProvider>([this](Scope&) { return Share<ParamsUITargetProvider>(); });
        scope.Factory<RewardUIEffectsCanvas>([this](Scope&) { return Share<RewardUIEffectsCanvas>(); });
        Template("Sky").Make(Scenes::Current().Active().Root(), &scope, [this](SceneObject& made) { sky = &made; });
        sky->Get<ParamsUITargetProvider>()->RegisterTarget("Soft", *sky->Find("Counter")->Get<Rectangle>());
        effects = sky->Get<RewardUIEffects>();
    }
    template <class T>
    std::shared_ptr<T> Share() const {
        return {std::shared_ptr<void>(), sky->Get<T>()};
    }
    int Count(const char* name) const {
        return int(std::ranges::count(sky->Children(), name, [](SceneObject* child) { return child->name; }));
    }

    SceneObject* sky = nullptr;
    RewardUIEffects* effects = nullptr;
};

TEST_F(RewardEffectsTest, LargeRewardsDontFloodTheScreen) {
    Open(1000);
    int before = 0;
    for (const auto& [amount, coins] : std::map<double, int>{
             {-300, 0}, {0, 0}, {50, 1}, {250, 2}, {350, 4}, {1000, 10}, {1100, 11}, {2000, 13}, {10000, 15}}) {
        effects->Spawn(Core::MoneySoft(amount), 1, false);
        Wait(1);
        EXPECT_EQ(Count("Coin") - before, coins) << amount;
        before = Count("Coin");
    }
    effects->Spawn("Hard", 5);
    EXPECT_EQ(Count("Coin"), before);
}

TEST_F(RewardEffectsTest, CoinsAndAmountsArrive) {
    Open(0.2f);
    effects->Spawn(Core::MoneySoft(-200), -2, true);
    Wait(0.1);
    EXPECT_GT(Count("Coin"), 0);
    EXPECT_EQ(sky->Find("Amount")->Get<Text>()->GetText(), "+400");
    Wait(2.2);
    EXPECT_EQ(Count("Coin") + Count("Amount"), 0);
    EXPECT_EQ(Count("Spark"), 1);
}

TEST_F(RewardEffectsTest, NothingStaysInTheAirWhenItsCounterGoes) {
    Open(0.2f);
    effects->Spawn(Core::MoneySoft(100), 1, true);
    Wait(0.1);
    sky->Find("Counter")->Destroy();
    Wait(2.2);
    EXPECT_FALSE(effects->IsAnyFlying());
}

TEST_F(ScreenTest, PrizesCountUpToWhatTheyAre) {
    content.Write("Templates/Prize.json", R"({"name": "Prize", "text": "", "CountingUp": {}})");
    SceneObject* prize = nullptr;
    Template("Prize").Make(Scenes::Current().Active().Root(), &scope, [&](SceneObject& made) { prize = &made; });
    auto* const text = prize->Get<Text>();
    text->SetText("<color=#112233> 1,200 <b>2.50K, x3");
    Wait(0.2);
    EXPECT_THAT(text->GetText(), testing::MatchesRegex("<color=#112233> [0-9]{3} <b>[01]\\.[0-9]{2}K, x[12]"));
    text->SetText("8 gems");
    Wait(0.3);
    EXPECT_EQ(text->GetText(), "8 gems");
}

} // namespace
} // namespace Game::UI
