#include "Core/Reactive/ReactiveValueCasted.h"

#include <gtest/gtest.h>

using Korvane::Helpers::ReactiveValue;

TEST(ReactiveValueCasted, FollowsItsSourceAndWritesBack) {
    ReactiveValue<double> source = 2.7;
    Engine::Trackable listener;
    int changes = 0;
    {
        const auto level = Core::Cast<int>(source);
        level->OnChanged.AddListener(&listener, [&] { changes++; });
        EXPECT_EQ(level->Value(), 2);
        source.Set(2.2);
        EXPECT_EQ(source.Value(), 2.2) << "the level is still 2";
        level->Set(5);
        EXPECT_EQ(source.Value(), 5);
        source.Set(4.5);
        EXPECT_EQ(level->Value(), 4);
        EXPECT_EQ(source.Value(), 4) << "a level that changes is written back";
        EXPECT_EQ(changes, 2);
    }
    source.Set(4.5);
    EXPECT_EQ(source.Value(), 4.5) << "nobody looks any more";
    EXPECT_EQ(Core::Cast<double>(source).get(), &source);
}
