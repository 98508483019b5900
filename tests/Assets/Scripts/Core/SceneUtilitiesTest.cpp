#include "Core/SceneTools/BehaviourEvents.h"
#include "Core/SceneTools/RotationFromPosition.h"
#include "engine/scene/RegisterScene.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct SceneUtilities : testing::Test {
    SceneUtilities() {
        Engine::RegisterScene();
        Engine::Class::Register<Core::BehaviourEvents, Core::RotationFromPosition>();
    }
    Engine::SceneObject& Make(const char* record) {
        content.Write("Templates/Thing.json", record);
        return Engine::Template("Thing").Make(root);
    }

    ContentFolder content;
    Engine::Program program{content.Options()};
    Engine::SceneObject& root = Engine::Scenes::Current().Add("Test").Root();
};

} // namespace

TEST_F(SceneUtilities, WheelsRollAsFarAsTheyMove) {
    Engine::SceneObject& wheel = Make(R"({"RotationFromPosition": {"radius": 2}})");
    wheel.SetPosition({Engine::Pi, 5, 5}); // a quarter of the way around it
    program.Loop().Step(0.01);
    const Engine::Vector3 top = wheel.Up();
    EXPECT_NEAR(top.x, 1, 1e-5);
    EXPECT_NEAR(top.y, 0, 1e-5);
}

TEST_F(SceneUtilities, EventsFollowTheLifeOfAnObject) {
    Engine::SceneObject& thing = Make(R"json({"active": false, "kids": [{"name": "Lamp"}],
        "BehaviourEvents": {"createdEvent": "Lamp: SceneObject.SetActive(false)"}})json");
    EXPECT_FALSE(thing.Find("Lamp")->IsSwitchedOn());
    auto& events = *thing.Get<Core::BehaviourEvents>();
    std::vector<std::string> told;
    const auto note = [&](auto& event, const char* what) {
        event.AddListener(&root, [&told, what] { told.push_back(what); });
    };
    note(events.switchedOnEvent, "on");
    note(events.startedEvent, "start");
    note(events.switchedOffEvent, "off");
    note(events.destroyedEvent, "gone");
    events.isOnEvent.AddListener(&root, [&](bool isOn) { told.push_back(isOn ? "is on" : "is not on"); });
    events.isOffEvent.AddListener(&root, [&](bool isOff) { told.push_back(isOff ? "is off" : "is not off"); });
    thing.SetActive(true);
    program.Loop().Step(0.01);
    thing.Destroy();
    program.Loop().Step(0.01);
    EXPECT_THAT(told, ElementsAre("on", "is on", "is not off", "start", "off", "is not on", "is off", "gone"));
}
