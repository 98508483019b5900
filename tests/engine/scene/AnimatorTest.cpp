/*
 * The fixture puts a model view and an animator on one scene object and drives them through the
 * frame loop. The tests set numbers on the animator, let time pass and then look at the state, the
 * pose or the clip events heard. Each clip holds the head at a height of its own, so one number
 * tells which clip is playing and how far a fade has come.
 */
#include "engine/scene/Animator.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Program.h"
#include "engine/scene/ModelLibrary.h"
#include "engine/scene/ModelView.h"
#include "engine/scene/Scene.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::ElementsAre;

namespace {

// A model whose "head" is lifted by the clips: 1 by "idle", 2 by "walk", 3 by "wave", which also turns the arm.
class AnimatorTest : public testing::Test {
protected:
    AnimatorTest() {
        // The library is filled first, because the controller names its clips and the view its
        // model.
        ModelLibrary::Current().Add(Json::Parse(R"({"palette": {"white": "FFFFFF"},
            "models": {"guest": {"nodes": [{"name": "head", "kids": [{"ball": 1}]}, {"name": "arm"}]}},
            "clips": {
                "idle": {"length": 2, "tracks": {"head": {"move": [[0, 0, 1, 0]]}}},
                "walk": {"length": 1, "tracks": {"head": {"move": [[0, 0, 2, 0]]}, "arm": {"move": [[0, 0, 0, 5]]}},
                         "events": {"Step": 0.5}},
                "wave": {"length": 1, "loop": false, "tracks": {"head": {"move": [[0, 0, 3, 0]]}},
                         "events": {"Waved": 0.9}}}})"),
                                    "test");
        const auto controller = Make<AnimatorController>();
        // The order of the states is their rank: the first whose number holds is played, and Idle,
        // which asks for nothing, comes last as the rest. Carry is on layer 1 and is chosen apart
        // from the others.
        FromJson(*controller, Json::Parse(R"({"states": [
            {"name": "Action", "when": "Action", "clip": "wave", "speed": "ActionSpeed"},
            {"name": "Walk", "when": "Speed", "above": 0.1, "clip": "walk"},
            {"name": "Idle", "clip": "idle"},
            {"name": "Carry", "when": "Item", "clip": "wave", "layer": 1}]})"),
                 Form::Authored);
        SceneObject& object = Scenes::Current().Add("Test").Root().AddChild("Guest");
        view = &object.Add<ModelView>();
        view->SetModel(ModelNode::Using("guest"));
        animator = &object.Add<Animator>();
        animator->SetController(controller);
        animator->OnClipEvent.AddListener(animator, [this](const std::string& name) { heard.push_back(name); });
    }
    // Named nodes are numbered from 1 in the order they are written: head 1, arm 2. The ball has
    // no name and takes no number.
    float HeadHeight() const { return view->CurrentPose()[1].at.y; }
    float ArmReach() const { return view->CurrentPose()[2].at.z; }
    void Run(double seconds) { program.Loop().Run(seconds); }

    Program program;
    ModelView* view = nullptr;
    Animator* animator = nullptr;
    std::vector<std::string> heard;
};

} // namespace

TEST_F(AnimatorTest, PlaysTheFirstStateThatHoldsAndFadesBetweenThem) {
    Run(0.1);
    EXPECT_EQ(animator->StateOf(), "Idle");
    EXPECT_FLOAT_EQ(HeadHeight(), 1);
    animator->Set("Speed", 2);
    Run(0.05);
    EXPECT_EQ(animator->StateOf(), "Walk");
    // The state changes at once, the pose follows. Shortly after the change the head is still
    // between 1 of "idle" and 2 of "walk", and a moment later the fade is over.
    EXPECT_GT(HeadHeight(), 1.2f);
    EXPECT_LT(HeadHeight(), 1.8f);
    Run(0.2);
    EXPECT_FLOAT_EQ(HeadHeight(), 2);
}

TEST_F(AnimatorTest, GoesOnToTheNextStateWhenAClipHasEnded) {
    const auto controller = Make<AnimatorController>();
    FromJson(*controller, Json::Parse(R"({"states": [{"name": "Lie", "when": "Tired", "clip": "wave", "next": "Sleep"},
        {"name": "Stand", "clip": "walk"}, {"name": "Sleep", "clip": "idle"}]})"),
             Form::Authored);
    animator->SetController(controller);
    FromJson(*animator, Json::Parse(R"({"numbers": {"Tired": 1}})"), Form::Authored);
    Run(0.5);
    EXPECT_EQ(animator->StateOf(), "Lie");
    Run(1);
    // The clip of one second doesn't loop and has ended after 1.5 seconds, so "next" leads to
    // Sleep.
    EXPECT_EQ(animator->StateOf(), "Sleep");
    // Tired is still 1, yet Lie must not start again. Sleep is kept until the condition of Lie has
    // been false once.
    Run(5);
    EXPECT_EQ(animator->StateOf(), "Sleep");
    animator->Set("Tired", 0);
    Run(0.1);
    // Now the usual search applies again, and Stand is written before Sleep.
    EXPECT_EQ(animator->StateOf(), "Stand");
    animator->Set("Tired", 1);
    Run(0.1);
    EXPECT_EQ(animator->StateOf(), "Lie");
}

TEST_F(AnimatorTest, EveryLayerStartsThoughAListenerFails) {
    animator->Set("Item", 1);
    animator->OnState.AddListener(animator, [](const std::string& name, bool) {
        // Fails on the lower layer, while the state of layer 1 still has to be started.
        if (name == "Idle")
            throw std::runtime_error("He can't stand.");
    });
    Run(0.1);
    EXPECT_EQ(animator->StateOf(), "Idle");
    EXPECT_EQ(animator->StateOf(1), "Carry");
}

TEST_F(AnimatorTest, TellsWhatHappensInClips) {
    animator->Set("Speed", 1);
    // "Step" lies at 0.5 in a loop of one second: heard at 0.5 and 1.5, while the third would come
    // at 2.5.
    Run(2.25);
    EXPECT_THAT(heard, ElementsAre("Step", "Step"));
    heard.clear();
    animator->Set("Action", 1);
    animator->Set("ActionSpeed", 0.5f); // a clip of one second that takes two
    // At half speed the mark at 0.9 is reached after 1.8 seconds, so there is nothing yet. Walk is
    // no longer the state and sends no more steps.
    Run(1.5);
    EXPECT_THAT(heard, ElementsAre());
    Run(2);
    EXPECT_THAT(heard, ElementsAre("Waved"));
}

TEST_F(AnimatorTest, UpperLayersMoveOnlyTheJointsTheyKnow) {
    animator->Set("Speed", 1);
    animator->Set("Item", 1);
    Run(0.5);
    // Walk puts the head at 2 and the arm at 5. The upper clip has a track for the head only, so
    // it wins there and leaves the arm alone.
    EXPECT_FLOAT_EQ(HeadHeight(), 3);
    EXPECT_FLOAT_EQ(ArmReach(), 5);
    animator->SetLayerWeight(1, 0);
    // No frame has run since the weight was changed: the pose is worked out when it is asked for.
    EXPECT_FLOAT_EQ(HeadHeight(), 2);
}

TEST_F(AnimatorTest, ReplacesClipsForThisOneAndPutsThemBack) {
    const AnimationClip& idle = *AnimationClip::FindNamed("idle");
    animator->Replace(idle, AnimationClip::FindNamed("wave"));
    Run(0.5);
    EXPECT_FLOAT_EQ(HeadHeight(), 3);
    // Only the clip is exchanged. States and their conditions know nothing of it.
    EXPECT_EQ(animator->StateOf(), "Idle");
    animator->Replace(idle, nullptr);
    Run(0.5);
    EXPECT_FLOAT_EQ(HeadHeight(), 1);
}

TEST_F(AnimatorTest, KeepsItsStateWhileSwitchedOff) {
    animator->Set("Speed", 1);
    Run(0.4);
    view->Object().SetActive(false);
    Run(5);
    EXPECT_THAT(heard, ElementsAre());
    EXPECT_THAT(ModelView::Active(), ElementsAre());
    view->Object().SetActive(true);
    // Time stands still while switched off: 0.4 and 0.2 seconds make 0.6, just past the mark at
    // 0.5. A clip started anew would be at 0.2 and silent.
    Run(0.2);
    EXPECT_THAT(heard, ElementsAre("Step"));
}

TEST_F(AnimatorTest, ModelsKnowTheirBoundsAndSlots) {
    view->Object().SetPosition({10, 0, 0});
    view->Object().SetLocalScale({2, 2, 2});
    // Bounds hold the middle and half the size: a ball 1 wide, doubled by the scale, reaches 1 to
    // each side.
    EXPECT_EQ(view->GetBounds(), (Bounds{{10, 0, 0}, {1, 1, 1}}));
}
