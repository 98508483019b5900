/*
 * Runs tweens on the program's loop in fixed steps and compares the values they write, and the
 * callbacks they make, with results worked out by hand. Lamp serves both as the target whose light
 * is led and as the listener that notes "done" for completion and "end" for the end. The same
 * pattern covers delays, stopping, loops, sequences and swinging movements. Tweens move on only
 * while the loop runs, so values are read after a call of Run, except where a tween is completed
 * by force.
 */
#include "engine/scene/Tween.h"

#include "engine/runtime/Program.h"
#include "engine/scene/Scene.h"

#include <gmock/gmock.h>

namespace Engine {
namespace {

using testing::ElementsAre;

struct Lamp : Trackable {
    float light = 0;
    std::vector<std::string> notes;
    void OnDone() { notes.push_back("done"); }
    void OnEnd() { notes.push_back("end"); }
};

struct TweenTest : testing::Test {
    // Steps of 0.05 decide how exact a check can be: a value is up to a step behind or ahead,
    // which the tolerances allow for.
    void Run(double seconds) { program.Loop().Run(seconds, 0.05); }
    std::vector<std::string> Notes() { return std::exchange(lamp.notes, {}); }

    // Stands before lamp, so that lamp is destroyed first, while the loop still exists.
    Program program;
    Lamp lamp;
};

TEST(EasingTest, CurvesHaveTheirShapes) {
    // Goes through the curves by number, so one placed outside Linear to InOutBounce would not be
    // checked here.
    for (int i = int(Ease::Linear); i <= int(Ease::InOutBounce); i++) {
        EXPECT_NEAR(Evaluate(Ease(i), 0), 0, 1e-3) << i;
        EXPECT_NEAR(Evaluate(Ease(i), 1), 1, 1e-3) << i;
    }
    // Taken from the formulas: OutQuad gives 1 - 0.5^2 = 0.75, InOutQuint 16 * 0.25^5 = 1/64. The
    // Back and Elastic curves leave the range from 0 to 1 on the way.
    const std::tuple<Ease, float, float> cases[] = {
        {Ease::Linear, 0.3f, 0.3f},       {Ease::InSine, 0.5f, 0.2929f},       {Ease::OutQuad, 0.5f, 0.75f},
        {Ease::InCubic, 0.5f, 0.125f},    {Ease::InOutQuint, 0.25f, 1 / 64.f}, {Ease::OutExpo, 0.5f, 0.96875f},
        {Ease::InBack, 0.5f, -0.0877f},   {Ease::OutBack, 0.5f, 1.0877f},      {Ease::OutElastic, 0.15f, 1.3535f},
        {Ease::OutBounce, 0.5f, 0.7656f}, {Ease::OutBounce, 4 / 11.f, 1},      {Ease::InOutQuad, 0.5f, 0.5f},
    };
    for (const auto& [ease, t, expected] : cases)
        EXPECT_NEAR(Evaluate(ease, t), expected, 1e-3) << int(ease);
}

TEST_F(TweenTest, LeadsAValueToItsEnd) {
    lamp.light = 2;
    Tween tween = Tween::To(&lamp, &Lamp::light, 4, 1);
    tween.SetDelay(0.5).SetEase(Ease::Linear).OnComplete(&lamp, &Lamp::OnDone).OnEnd(&lamp, &Lamp::OnEnd);
    lamp.light = 0; // it begins from here
    Run(1);
    // The delay uses up half of the second, which leaves half the way, 2 of 4. The expected 1.8 is
    // one step of 0.2 less.
    EXPECT_NEAR(lamp.light, 1.8, 0.11);
    EXPECT_TRUE(tween.IsRunning());
    Run(0.6);
    EXPECT_EQ(lamp.light, 4);
    EXPECT_FALSE(tween.IsRunning());
    EXPECT_THAT(Notes(), ElementsAre("done", "end"));
    lamp.light = 7;
    Run(0.1);
    EXPECT_EQ(lamp.light, 7);
}

TEST_F(TweenTest, CanBeStoppedAndHurried) {
    const auto start = [&] {
        lamp.light = 0;
        return Tween::To(&lamp, &Lamp::light, 1, 1).OnComplete(&lamp, &Lamp::OnDone).OnEnd(&lamp, &Lamp::OnEnd);
    };
    start();
    Run(0.5);
    // Killing leaves the value where it is and reports the end without completion. CompleteAll,
    // below, jumps to the final value at once and reports both.
    Tween::KillAll(&lamp);
    const float light = lamp.light;
    Run(1);
    EXPECT_EQ(lamp.light, light);
    EXPECT_THAT(Notes(), ElementsAre("end"));
    start();
    EXPECT_TRUE(Tween::IsAnyRunning(&lamp));
    Tween::CompleteAll(&lamp);
    EXPECT_EQ(lamp.light, 1);
    EXPECT_FALSE(Tween::IsAnyRunning(&lamp));
    EXPECT_THAT(Notes(), ElementsAre("done", "end"));

    Lamp owner;
    // An owner is another handle for stopping: the target is still lamp, yet killing by owner
    // reaches the tween.
    start().SetOwner(&owner);
    Tween::KillAll(&owner);
    EXPECT_FALSE(Tween::IsAnyRunning(&lamp));
}

TEST_F(TweenTest, DiesWithItsTarget) {
    const std::shared_ptr<Lamp> mortal = Make<Lamp>();
    Tween tween = Tween::To(mortal.get(), &Lamp::light, 1, 1).OnEnd(&lamp, &Lamp::OnEnd);
    bool isOver = false;
    // Takes what it needs as parameters, which are copied into the coroutine, while captures would
    // stay in the lambda object.
    const auto wait = [](Tween awaited, bool* over) -> Task<> {
        co_await awaited.Finish();
        *over = true;
    };
    wait(tween, &isOver).Forget();
    Run(0.2);
    mortal->EndLifetime();
    // The tween is over as soon as its target's lifetime ends, but whoever awaits it goes on when
    // the loop next runs. OnEnd is not called, although its listener still lives.
    EXPECT_FALSE(tween.IsRunning());
    EXPECT_FALSE(isOver);
    Run(0.1);
    EXPECT_TRUE(isOver);
    EXPECT_THAT(Notes(), ElementsAre());
}

TEST_F(TweenTest, FollowsItsClockAndLoops) {
    program.Loop().timeScale = 0;
    Lamp real;
    Tween::To(&lamp, &Lamp::light, 1, 0.1);
    Tween::To(&real, &Lamp::light, 1, 0.1).SetUnscaled();
    Run(0.2);
    EXPECT_EQ(lamp.light, 0);
    EXPECT_EQ(real.light, 1);
    program.Loop().timeScale = 1;

    lamp.light = 0;
    // The first tween has stood still with the clock and would now write to the same light.
    Tween::KillAll(&lamp);
    Tween tween = Tween::To(&lamp, &Lamp::light, 1, 1).SetEase(Ease::Linear).SetLoops(2, Loop::BackAndForth);
    EXPECT_EQ(tween.Length(), 2);
    Run(1.55);
    // This is the place for 1.5, one step less than was run: 1 up, then half of the way back.
    EXPECT_NEAR(lamp.light, 0.5, 0.01);
    Run(1);
    EXPECT_NEAR(lamp.light, 0, 1e-6);
    EXPECT_FALSE(tween.IsRunning());
    tween = Tween::To(&lamp, &Lamp::light, 1, 1).SetEase(Ease::Linear).SetLoops(Tween::Endless);
    Run(100.3);
    // After a hundred full rounds 0.3 is left, or 0.25 with one step less.
    EXPECT_NEAR(lamp.light, 0.25, 0.06);
    tween.Complete();
    EXPECT_FALSE(tween.IsRunning());
}

TEST_F(TweenTest, SequencesPlayInOrderAndAgain) {
    Lamp second;
    const auto glow = [](Lamp* which, float end) {
        return Tween::To(which, &Lamp::light, end, 1).SetEase(Ease::Linear);
    };
    Tween sequence = Tween::Sequence(&lamp);
    // Join runs beside the tween before it, so a round takes 1 + 1 + 1 = 3 and two rounds take 6.
    sequence.Append(glow(&lamp, 1)).Join(glow(&second, 10)).AppendInterval(1).Append(glow(&lamp, 3));
    sequence.AppendCall(&lamp, &Lamp::OnDone).SetLoops(2).OnEnd(&lamp, &Lamp::OnEnd);
    EXPECT_EQ(sequence.Length(), 6);
    Run(0.55);
    EXPECT_NEAR(lamp.light, 0.5, 0.01);
    EXPECT_NEAR(second.light, 5, 0.1);
    Run(1);
    EXPECT_EQ(lamp.light, 1);
    Run(1);
    // The last part begins at the 1 reached before, so halfway to 3 is 2.
    EXPECT_NEAR(lamp.light, 2, 0.01);
    EXPECT_THAT(Notes(), ElementsAre());
    Run(1);
    EXPECT_THAT(Notes(), ElementsAre("done"));
    // The second round starts again from the first round's beginning: half of the way from 0, not
    // from the 3 just reached.
    EXPECT_NEAR(lamp.light, 0.5, 0.01);
    EXPECT_NEAR(second.light, 5, 0.1);
    Run(3);
    EXPECT_THAT(Notes(), ElementsAre("done", "end"));
    EXPECT_EQ(lamp.light, 3);
    EXPECT_EQ(second.light, 10);
}

TEST_F(TweenTest, PunchesSwingBack) {
    SceneObject& object = Scenes::Current().Add("Test").Root().AddChild("a");
    Tween::Punch(&object, &SceneObject::LocalScale, &SceneObject::SetLocalScale, {1, 1, 1}, 0.5, 10, 0.5f);
    float low = 1, high = 1;
    // Asks for 0.8 seconds in small pieces, beyond the tween's 0.5, to catch the extremes as well
    // as the rest afterwards.
    for (int i = 0; i < 40; i++) {
        Run(0.02);
        low = std::min(low, object.LocalScale().x);
        high = std::max(high, object.LocalScale().x);
    }
    EXPECT_NEAR(high, 2, 0.1);
    EXPECT_NEAR(low, 0.6, 0.1);
    // Compared exactly: the swing has to end on the starting value itself, not merely near it.
    EXPECT_EQ(object.LocalScale(), Vector3(1, 1, 1));

    Tween::Shake(&object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, {2, 0, 0}, 0.5);
    float away = 0;
    for (int i = 0; i < 40; i++) {
        Run(0.02);
        away = std::max(away, object.LocalPosition().Length());
    }
    EXPECT_GT(away, 0.1);
    EXPECT_LE(away, 2);
    EXPECT_EQ(object.LocalPosition(), Vector3());

    // Two that add up.
    const auto by = [&](float x) {
        // Adds its share to whatever the value is, so two at once give 1 + 2 = 3. If they wrote
        // fixed positions, one would wipe out the other.
        Tween::By(&object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, {x, 0, 0}, 0.3);
    };
    by(1), by(2);
    Run(0.5);
    EXPECT_NEAR(object.LocalPosition().x, 3, 1e-5);
}

} // namespace
} // namespace Engine
