#include "engine/device/Input.h"

#include "engine/runtime/Program.h"

#include <gtest/gtest.h>
#include <stdexcept>

using namespace Engine;

TEST(Input, IsSeenInTheNextFrameAndOnlyThere) {
    Program program;
    auto& input = Program::Part<Input>();
    input.Press(Input::KeyNamed("back"));
    input.Type("Ü");
    input.Feed({PointerEvent::Kind::Down, MousePointer, {3, 4}, {}});
    input.Feed({PointerEvent::Kind::Up, MousePointer, {3, 4}, {}});
    EXPECT_FALSE(input.WentDown(Key::Back));
    program.Loop().Step(0.01);
    EXPECT_TRUE(input.WentDown(Key::Back));
    EXPECT_EQ(input.Strokes(), (std::vector<Stroke>{{.key = Key::Back}, {.text = "Ü"}}));
    EXPECT_EQ(input.Pointers().size(), 2u) << "a tap within one frame isn't lost";
    program.Loop().Step(0.01);
    EXPECT_FALSE(input.WentDown(Key::Back));
    EXPECT_TRUE(input.Pointers().empty());
    EXPECT_THROW(Input::KeyNamed("nonsense"), std::invalid_argument);
}
