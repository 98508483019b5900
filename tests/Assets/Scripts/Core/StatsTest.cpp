#include "Core/RegisterCore.h"
#include "Core/Stats/Conditions.h"
#include "Core/Stats/StatsController.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Scope.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Core;
using Korvane::Helpers::ReactiveValue;
using Relate = RelationOperator;

namespace {

// How far somebody jumped at most.
class FarthestJump final : public StatMaxController {
public:
    static inline ReactiveValue<double> jump;
    static void Describe(Engine::Description<FarthestJump>& d) {
        d.Named("FarthestJump");
        d.Bases<IStatController>();
    }

private:
    void Init() override {
        jump.OnChanged.AddListener(this, [this](double length) { SetMax(length); });
    }
};

// Somebody has to ask the moon first.
class Tide final : public IStatController {
public:
    Korvane::Helpers::IReadOnlyReactive<double>* Current() override { return nullptr; }
    static void Describe(Engine::Description<Tide>& d) {
        d.Named("Tide");
        d.Bases<IStatController>();
    }
};

struct Stats : testing::Test {
    Stats() {
        RegisterCore();
        Engine::Class::Register<FarthestJump, Tide>();
    }
    void Make(const std::string& stats) {
        content.Write("Resources/Stats.json", R"({"$type": "Core.StatsInfo", "stats": )" + stats + "}");
        const auto info = Engine::Assets::Load<StatsInfo>("Stats");
        scope.Instance(info);
        scope.Instance(slot);
        scope.Single<StatsController>();
        controller = &scope.Get<StatsController>();
    }

    const ContentFolder content;
    Engine::Program program{content.Options()};
    std::shared_ptr<StatsSlot> slot = Engine::Make<StatsSlot>();
    Engine::Scope scope;
    StatsController* controller = nullptr;
};

} // namespace

TEST_F(Stats, AreKeptUnderTheirNames) {
    Make("[]");
    EXPECT_EQ(controller->TryGet<double>("coins"), nullptr);
    controller->GetWritable<int>("coins")->Set(12);
    EXPECT_EQ(controller->Get("coins").Value(), 12);
    EXPECT_FALSE(controller->GetWritable<bool>("rested")->Value());
    slot->Reset(Korvane::Persistence::DataPriority::App);
    EXPECT_TRUE(controller->TryGet<bool>("rested"));
    const auto& coins = controller->Get("coins");
    const auto whole = controller->GetWritable<int>("coins");
    slot->Reset(Korvane::Persistence::DataPriority::User);
    EXPECT_EQ(slot->numbers.Count(), 0);
    whole->Set(5);
    EXPECT_EQ(coins.Value(), 5) << "whoever still looks at it harms nobody";
    EXPECT_EQ(controller->Get("coins").Value(), 0);
}

TEST_F(Stats, AreFoundWhateverTheyHold) {
    Make("[]");
    int begun = 0;
    controller->Injected.AddListener(controller, [&] { begun++; });
    controller->Start();
    EXPECT_EQ(begun, 1);
    controller->GetWritable<double>("coins")->Set(12);
    controller->GetWritable<bool>("rested")->Set(true);
    EXPECT_EQ(std::get<StatsController::Stat<double>>(controller->TryGet("coins"))->Value(), 12);
    EXPECT_TRUE(std::get<StatsController::Stat<bool>>(controller->TryGet("rested"))->Value());
    EXPECT_EQ(controller->TryGet("moons").index(), 0u);
    EXPECT_EQ(controller->TryGet<bool>("moons"), nullptr);
    EXPECT_FALSE(controller->TryGet<bool>("coins")->Value()) << "a number is no truth";
    EXPECT_EQ(Engine::Log::Entries().back().text, "Casting from 'number' to truth is not supported yet.");
}

TEST_F(Stats, ComputedOnesGoOnFromWhatWasSaved) {
    slot->numbers.GetOrAdd("FarthestJump")->Set(4);
    Make(R"([{"controller": {"$type": "FarthestJump"}}])");
    for (const auto& [jump, farthest] : {std::pair(3, 4), std::pair(5, 5), std::pair(2, 5)}) {
        FarthestJump::jump.Set(jump);
        EXPECT_EQ(controller->Get("FarthestJump").Value(), farthest);
    }
}

TEST_F(Stats, OneThatHasNoValueYetGivesWayToTheSavedNumber) {
    slot->numbers.GetOrAdd("Tide")->Set(4);
    Make(R"([{"controller": {"$type": "Tide"}}])");
    EXPECT_EQ(controller->Get("Tide").Value(), 4);
    EXPECT_EQ(Engine::Log::Entries().back().text, "StatsController: StatController 'Tide' has no current value");
}

TEST_F(Stats, OfTwoWithOneNameTheLaterCounts) {
    Make(R"([{"controller": {"$type": "Tide"}}, {"controller": {"$type": "FarthestJump"}},
             {"controller": {"$type": "Tide"}}])");
    EXPECT_EQ(Engine::Log::Entries().back().text, "StatsController: Duplicating stat 'Tide' Tide & Tide");
}

TEST_F(Stats, WhatTheFirstSavesHeldIsKept) {
    const char old[] = R"({"*":{"jumps":{"@":3.5}}})";
    Engine::FromJson(*slot, Engine::Json::Parse(old));
    slot->Reset(Korvane::Persistence::DataPriority::Company);
    const Engine::Json saved = Engine::ToJson(*slot);
    EXPECT_EQ(saved.Find("*")->Dump(), R"({"jumps":{"@":3.5}})");
}

TEST(StatInfo, WritesNumbersAndTruths) {
    const Engine::Program program;
    EXPECT_EQ((StatInfo{.formatPrecision = 1}.Format(2.25)), "2.3");
    EXPECT_EQ((StatInfo{.format = StatFormat::PostfixNotation}.Format(12345)), "12.3K");
    const StatInfo truth{.format = StatFormat::Boolean};
    EXPECT_EQ(truth.Format(0.0002), "No");
    EXPECT_EQ(truth.Format(0.001), "Yes");
}

TEST_F(Stats, ConditionsFollowWhatTheyDependOn) {
    Make("[]");
    const auto rich = Engine::Make<StatRelation>("coins", Relate::GreaterOrEqual, 10);
    const auto busy = Engine::Make<StatRelation>("guests", Relate::Greater, 0);
    const auto all = Engine::Make<All>(All::Conditions{rich, busy});
    const auto any = Engine::Make<Any>(Any::Conditions{rich, busy});
    all->Init(scope);
    any->Init(scope);
    EXPECT_FALSE(all->Value() || any->Value());
    controller->GetWritable<double>("coins")->Set(12);
    EXPECT_TRUE(any->Value() && !all->Value());
    EXPECT_EQ(rich->ToString(), "coins(12)≥10");
    controller->GetWritable<double>("guests")->Set(1);
    EXPECT_TRUE(all->Value());
    controller->GetWritable<double>("coins")->Set(9);
    EXPECT_TRUE(any->Value() && !all->Value());
}

TEST_F(Stats, WithoutAnyConditionAllAreMet) {
    EXPECT_TRUE(Engine::Make<All>(All::Conditions())->Value());
    EXPECT_FALSE(Engine::Make<Any>(Any::Conditions())->Value());
}

TEST_F(Stats, EqualAreNumbersWhoseQuotientIsOne) {
    Make("[]");
    const struct {
        double stat;
        int constant;
        bool equal, unequal;
    } cases[] = {{12, 12, true, false}, {100000001, 100000000, false, true}, {5, 0, false, true}, {0, 0, false, false}};
    for (const auto& [stat, constant, equal, unequal] : cases) {
        controller->GetWritable<double>("coins")->Set(stat);
        for (const auto& [relation, holds] : {std::pair(Relate::Equal, equal), std::pair(Relate::NotEqual, unequal)}) {
            const auto condition = Engine::Make<StatRelation>("coins", relation, constant);
            condition->Init(scope);
            EXPECT_EQ(condition->Value(), holds) << condition->ToString();
        }
    }
}

TEST(Relation, ComparesByTheOrderOfItsType) {
    const Engine::Program program;
    ReactiveValue<std::string> name = std::string("Ann");
    const auto before = Engine::Make<Relation<std::string>>(name, Relate::Less, std::string("Bob"));
    EXPECT_TRUE(before->Value());
    name.Set("Cid");
    EXPECT_FALSE(before->Value());
}
