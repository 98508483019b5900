// What stands beside a module's view and fills its parameters.
#include "Actor.h"
#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/View/Modules/ModuleArea.h"
#include "Game/View/Modules/UsableModule.h"
#include "Location.h"
#include "engine/scene/AnimationClip.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::View;
using testing::ElementsAre;
using testing::IsEmpty;

static Controller::IParam& Param(const Location& location, const char* module, const char* param) {
    return *location.View(module).State().TryGetParam(Data::ParamIds::TryGet(param));
}

TEST(ActorAnimationParam, LastsAsLongAsTheLongestMovement) {
    Location location(R"({"ModuleView": {"id": "Bed"}, "ActorAnimationParam": {"animationParam": "CleanDuration"},
        "UsableModule": {"activities": [{"actorAnimation": "breathe"}, {"actorAnimation": "idle"}]}})");
    const auto& duration = Param(location, "Bed", "CleanDuration");
    const Actor actor(location->Object().AddChild("Hero"));
    auto& bed = *location.Find<UsableModule>();
    const auto first = bed.TryStartAction(const_cast<Actor&>(actor), Picking::Fast);
    EXPECT_EQ(duration, 60);
    first->isActive.Set(true);
    const float length = Engine::AnimationClip::FindNamed("breathe")->Length();
    ASSERT_GT(length, 1);
    EXPECT_EQ(duration, double(length * 60));
    first->isActive.Set(false);
    EXPECT_EQ(duration, 60);
}

TEST(ModuleParamsEffector, AddsWhatAnotherModuleHas) {
    for (const auto& [seconds, added] : {std::pair(30, 20), std::pair(0, 0), std::pair(-1, 10)}) {
        const bool isRate = seconds >= 0;
        Location location(R"({"ModuleView": {"id": "Kitchen"}, "ParamsContainer": {"params": ["Food", "Rest"]}},
            {"name": "Table", "ModuleView": {"id": "Bathroom"}, "ParamsContainer": {"params": ["Food", "UsageDuration"]},
             "ModuleParamsEffector": {"sourceModuleId": "Kitchen")" +
                          std::string(isRate ? R"(, "usageDurationParamId": "UsageDuration")" : "") + "}}");
        const auto& food = Param(location, "Bathroom", "Food");
        Param(location, "Bathroom", "UsageDuration").Set(seconds);
        Param(location, "Kitchen", "Food").Set(10);
        EXPECT_EQ(food, added);

        auto& logic = location.View("Bathroom").State();
        location.View("Bathroom").Object().Destroy();
        location.Step();
        EXPECT_EQ(*logic.TryGetParam(Data::ParamIds::TryGet("Food")), 0);
    }
}

TEST(ModuleArea, TellsThoseWhoComeAndGoAlsoForOtherAreas) {
    struct Walker : Engine::Component, IModuleAreaActor {
        void Enter(const ModuleArea& area) override { heard.push_back("into " + area.Object().name); }
        void Exit(const ModuleArea& area) override { heard.push_back("out of " + area.Object().name); }
        std::vector<std::string> heard;
    };
    Location location(R"({"name": "Stove", "ModuleView": {"id": "Kitchen"}, "ModuleArea": {},
                          "Collider": {"kind": "Trigger", "size": [2, 2, 2]}},
                         {"name": "Table", "ModuleView": {"id": "Bed"}, "ModuleArea": {"sourceArea": "Stove"}})");
    ModuleArea& table = *location.View("Bed").Object().Get<ModuleArea>();
    EXPECT_EQ(table.GetModuleView(), &location.View("Bed"));
    auto& hero = location->Object().AddChild("Hero");
    auto& walker = hero.Add<Walker>();
    hero.AddChild("Body").Add<Engine::Collider>().SetKind(Engine::ColliderKind::Body);
    const auto walk = [&](float x) {
        hero.SetPosition({x, 0, 0});
        location.Step(0.02);
        return std::exchange(walker.heard, {});
    };
    EXPECT_THAT(walk(0), ElementsAre("into Kitchen", "into Bed"));
    EXPECT_THAT(walk(0.5f), IsEmpty());
    EXPECT_THAT(walk(5), ElementsAre("out of Kitchen", "out of Bed"));

    // What is switched off takes nobody in, but lets go of everybody.
    walk(0);
    table.SetEnabled(false);
    EXPECT_THAT(walk(5), ElementsAre("out of Kitchen", "out of Bed"));
    EXPECT_THAT(walk(0), ElementsAre("into Kitchen"));
    table.SetEnabled(true);
    walk(5);
    EXPECT_THAT(walk(0), ElementsAre("into Kitchen", "into Bed"));
}
