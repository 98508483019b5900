/*
 * Two uses of colliders are tested: triggers that tell listeners on their object which bodies come
 * and go, and rays that find what a finger points at. Entering is noticed when the loop takes a
 * step, so the first test moves something, steps and then reads the notes. Rays are answered at
 * once from the current places and poses. Triggers are left out of the rays, and tap areas are
 * left out of the triggers.
 */
#include "engine/scene/Collider.h"

#include "engine/runtime/Program.h"
#include "engine/scene/ModelLibrary.h"
#include "engine/scene/ModelView.h"
#include "engine/scene/Scene.h"

#include <gmock/gmock.h>

namespace Engine {
namespace {

using testing::ElementsAre;

struct Doorkeeper : Component, TriggerListener {
    std::vector<std::string> notes;
    // Sits on the same object as the trigger, which is how it gets the calls.
    void OnTriggerEnter(Collider& body) override { notes.push_back("+" + body.Object().name); }
    void OnTriggerExit(Collider& body) override { notes.push_back("-" + body.Object().name); }
};

struct ColliderTest : testing::Test {
    // The place is that of the object, and the box lies around it with half the size to each side.
    Collider& Add(const std::string& name, ColliderKind kind, Vector3 size, Vector3 at, bool isRound = false) {
        SceneObject& object = root.AddChild(name);
        object.SetLocalPosition(at);
        auto& collider = object.Add<Collider>();
        collider.SetKind(kind);
        collider.size = size;
        collider.isRound = isRound;
        return collider;
    }
    void Step() { program.Loop().Step(0.02); }

    Program program;
    SceneObject& root = Scenes::Current().Add("Test").Root();
};

TEST_F(ColliderTest, TriggersFeelWhoComesAndGoes) {
    // A door of 4 x 1 m that is turned by a quarter: it reaches from z = 8 to z = 12.
    SceneObject& door = Add("door", ColliderKind::Trigger, {4, 2, 1}, {10, 0, 10}).Object();
    door.SetLocalRotation(Quaternion::Turn({0, 90, 0}));
    auto& keeper = door.Add<Doorkeeper>();
    // Takes the notes and leaves an empty list, so each check sees only what is new.
    const auto notes = [&] { return std::exchange(keeper.notes, {}); };
    // The guest is 0.6 wide, so at 12.4 he begins at 12.1 and stays outside. At 12.2 he begins at
    // 11.9 and touches the door.
    Collider& guest = Add("guest", ColliderKind::Body, {0.6f, 1.4f, 0.6f}, {10, 0.7f, 12.4f}, true);
    Add("tap", ColliderKind::Tap, {1, 1, 1}, {10, 0, 10});

    Step();
    EXPECT_THAT(notes(), ElementsAre());
    guest.Object().SetPosition({10, 0.7f, 12.2f});
    Step();
    EXPECT_THAT(notes(), ElementsAre("+guest"));
    guest.Object().SetPosition({10, 0.7f, 8});
    Step();
    // Still inside after moving to the other end: staying is not told again.
    EXPECT_THAT(notes(), ElementsAre());
    // His feet are now at 2.3, while the door ends at a height of 1.
    guest.Object().SetPosition({10, 3, 10});
    Step();
    EXPECT_THAT(notes(), ElementsAre("-guest"));

    guest.Object().SetPosition({10, 0, 10});
    Step();
    guest.Object().SetActive(false);
    // Switching a body off tells the exit at once, without another step.
    EXPECT_THAT(notes(), ElementsAre("+guest", "-guest"));
    guest.Object().SetActive(true);
    Step();
    guest.Object().Destroy();
    Step();
    EXPECT_THAT(notes(), ElementsAre("+guest", "-guest"));

    Add("late", ColliderKind::Body, {1, 1, 1}, {10, 0, 10});
    Step();
    // This time the trigger leaves and the body stays, which counts as an exit too.
    door.SetPosition({50, 0, 0});
    Step();
    EXPECT_THAT(notes(), ElementsAre("+late", "-late"));
}

TEST_F(ColliderTest, FingersHitTheFirstAlongTheRay) {
    Collider& bed = Add("bed", ColliderKind::Tap, {2, 1, 2}, {0, 0, 0});
    Collider& guest = Add("guest", ColliderKind::Body, {1, 2, 1}, {0, 1, 0});
    Add("area", ColliderKind::Trigger, {9, 9, 9}, {0, 0, 0});
    // Seen from above the guest ends at 2 and the bed at 0.5, so he is hit first. The area reaches
    // up to 4.5 but doesn't stop a ray.
    EXPECT_EQ(Collider::Hit({0, 10, 0}, {0, -1, 0}), &guest);
    // Beside the guest, who reaches to 0.5, and still over the bed, which reaches to 1.
    EXPECT_EQ(Collider::Hit({0.9f, 10, 0}, {0, -1, 0}), &bed);
    EXPECT_EQ(Collider::Hit({0.9f, 10, 0}, {0, 1, 0}), nullptr);
    EXPECT_EQ(Collider::Hit({3, 10, 0}, {0, -1, 0}), nullptr);
    // The distance is counted in lengths of the direction: 9.5 down to the bed, divided by 2.
    EXPECT_FLOAT_EQ(*bed.HitAt({0, 10, 0}, {0, -2, 0}), 4.75f);
    bed.Object().SetActive(false);
    EXPECT_EQ(Collider::Hit({0.9f, 10, 0}, {0, -1, 0}), nullptr);
}

TEST_F(ColliderTest, FingersFindWhoLiesWhereHeLies) {
    ModelLibrary::Current().Add(Json::Parse(R"({"palette": {"white": "FFFFFF"},
        "models": {"guest": {"nodes": [{"name": "root", "kids": [{"ball": 1}]}]}},
        "clips": {"lie": {"tracks": {"root": {"turn": [[0, 0, 0, 90]]}}}}})"),
                                "test");
    Collider& guest = Add("guest", ColliderKind::Body, {1, 4, 1}, {}, true);
    guest.center = {0, 2, 0};
    ModelView& body = guest.Object().Add<ModelView>();
    body.SetModel(ModelNode::Using("guest"));
    // Ties the collider to the pose of the figure, so it turns along when a clip lays the body
    // down.
    guest.figure = &body;
    const auto isHit = [](Vector3 from) { return Collider::Hit(from, {0, 0, -1}) != nullptr; };
    EXPECT_TRUE(isHit({0, 3, 10}));
    EXPECT_FALSE(isHit({-3, 0, 10}));
    // A quarter turn about z brings the upright body, from 0 to 4 in height, to x from -4 to 0. It
    // counts without a step in between.
    body.clip = AnimationClip::FindNamed("lie");
    EXPECT_FALSE(isHit({0, 3, 10}));
    EXPECT_TRUE(isHit({-3, 0, 10}));
    // Lying, the body is 0.5 thick to each side of its axis: 0.6 passes over it, 0.45 still hits.
    EXPECT_FALSE(isHit({-3, 0.6f, 10}));
    EXPECT_EQ(Collider::Hit({-3, 10, 0.45f}, {0, -1, 0}), &guest);
    EXPECT_EQ(Collider::Hit({-3, 0.45f, 10}, {0, 0, -1}), &guest);
}

} // namespace
} // namespace Engine
