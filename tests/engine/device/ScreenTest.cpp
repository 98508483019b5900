#include "engine/device/Screen.h"

#include "engine/runtime/Program.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(Screen, HiddenPartsLastUntilTheSizeChanges) {
    Program program({.width = 1080, .height = 2400});
    auto& screen = Program::Part<Screen>();
    const auto listener = Make<Trackable>();
    int changes = 0;
    screen.OnChanged.AddListener(listener.get(), [&changes] { changes++; });
    EXPECT_EQ(screen.SafeArea(), (Rect{0, 0, 1080, 2400}));
    screen.SetHidden({0, 100, 1080, 2300}, {{400, 0, 280, 100}});
    screen.Resize({1080, 2400}, screen.DotsPerInch());
    EXPECT_EQ(screen.SafeArea().y, 100);
    screen.Resize({2400, 1080}, screen.DotsPerInch());
    EXPECT_EQ(screen.SafeArea(), (Rect{0, 0, 2400, 1080}));
    EXPECT_TRUE(screen.Cutouts().empty());
    EXPECT_EQ(changes, 2);
}
