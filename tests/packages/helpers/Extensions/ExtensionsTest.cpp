#include "engine/runtime/Program.h"
#include "packages/helpers/Extensions/ExtensionsInt.h"
#include "packages/helpers/Extensions/ExtensionsList.h"
#include "packages/helpers/Extensions/ExtensionsVector.h"

#include <gmock/gmock.h>

namespace Korvane::Helpers {
namespace {

using testing::ElementsAre;

TEST(ExtensionsInt, ModKeepsThePeriodsSign) {
    const int cases[][3] = {{-1, 5, 4}, {7, 5, 2}, {5, -3, -1}, {5, -1, 0}, {3, 0, 3}, {2147483647, 2147483647, 0}};
    for (const auto& [value, period, expected] : cases)
        EXPECT_EQ(Mod(value, period), expected) << value << " mod " << period;
}

TEST(ExtensionsList, ForEachGoesOnAfterAFailure) {
    Engine::Program program;
    std::vector<int> done;
    ForEach(std::vector{1, 2, 3}, [&](int value) {
        if (value == 2)
            throw std::runtime_error("two is bad");
        done.push_back(value);
    });
    EXPECT_THAT(done, ElementsAre(1, 3));
    ASSERT_EQ(Engine::Log::Entries().size(), 1u);
    EXPECT_EQ(Engine::Log::Entries()[0].text, "Exception 'std.runtime_error' occurred while iterating int two is bad");
}

TEST(ExtensionsList, DrawsFromAllElements) {
    Engine::Program program;
    EXPECT_EQ(GetRandom(std::vector<std::string>()), "");
    std::vector<int> numbers{1, 2, 3, 4}, counts(5);
    for (int i = 0; i < 400; ++i)
        counts[size_t(GetRandom(numbers))]++;
    EXPECT_THAT(counts, ElementsAre(0, testing::Gt(50), testing::Gt(50), testing::Gt(50), testing::Gt(50)));
    Shuffle(numbers);
    EXPECT_THAT(numbers, testing::UnorderedElementsAre(1, 2, 3, 4));
}

TEST(ExtensionsVector, RotateTowardsTurnsAndStretchesByItsSteps) {
    const Vector2 turned = RotateTowards({1, 0}, {0, 2}, 0.5f, 0.25f);
    EXPECT_NEAR(turned.x, 1.25f * std::cos(0.5f), 1e-6);
    EXPECT_NEAR(turned.y, 1.25f * std::sin(0.5f), 1e-6);
    // The shorter way round, across the angle where the sign changes.
    const Vector2 across = RotateTowards({-1, 0.1f}, {-1, -0.1f}, 10, 0);
    EXPECT_NEAR(across.y, -0.1f, 1e-6);
}

} // namespace
} // namespace Korvane::Helpers
