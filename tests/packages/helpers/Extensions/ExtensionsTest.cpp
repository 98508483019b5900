/*
 * Checks the small helpers for whole numbers, lists, vectors and scene objects against fixed
 * cases. The plain calculations need nothing around them. Tests that draw at random, log or build
 * scene objects make an Engine::Program first and keep it for the length of the test.
 */
#include "engine/runtime/Program.h"
#include "engine/scene/Scene.h"
#include "packages/helpers/Extensions/ExtensionsInt.h"
#include "packages/helpers/Extensions/ExtensionsList.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/helpers/Extensions/ExtensionsVector.h"

#include <gmock/gmock.h>

namespace Korvane::Helpers {
namespace {

using testing::ElementsAre;

TEST(ExtensionsList, FindsItemsAndWhereMissingOnesBelong) {
    const std::vector sorted{2, 4, 4, 9};
    // A missing item gives the complement of the place where it belongs: 5 would stand at 3, so
    // the answer is ~3, which is -4. That is below zero even for place 0, so it can't be taken for
    // a find.
    for (const auto& [item, expected] : {std::pair(2, 0), {9, 3}, {1, ~0}, {5, ~3}, {10, ~4}})
        EXPECT_EQ(BinarySearch(sorted, item), expected) << item;
    EXPECT_EQ(BinarySearch(std::vector{9, 4, 2}, 4, std::greater()), 1);
}

TEST(ExtensionsInt, ModKeepsThePeriodsSign) {
    // In C++ 5 % -3 is 2; adding the period gives -1, which has the sign of the period. A period
    // of 0 gives the value back instead of dividing. The last case would overflow if the period
    // were added before the remainder is taken.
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
    // The failure at 2 is caught and logged with its type, the element and the message, and 3
    // still gets its turn.
    EXPECT_THAT(done, ElementsAre(1, 3));
    ASSERT_EQ(Engine::Log::Entries().size(), 1u);
    EXPECT_EQ(Engine::Log::Entries()[0].level, Engine::LogLevel::Exception);
    EXPECT_EQ(Engine::Log::Entries()[0].text,
              "Exception 'std.runtime_error' occurred while iterating int 2 two is bad");
}

TEST(ExtensionsList, DrawsFromAllElements) {
    Engine::Program program;
    // An empty list gives a default value.
    EXPECT_EQ(GetRandom(std::vector<std::string>()), "");
    // There is a count for 0 as well, which has to stay empty because 0 isn't in the list. The
    // others expect about 100 of the 400 draws, so more than 50 leaves ample room for chance.
    std::vector<int> numbers{1, 2, 3, 4}, counts(5);
    for (int i = 0; i < 400; ++i)
        counts[size_t(GetRandom(numbers))]++;
    EXPECT_THAT(counts, ElementsAre(0, testing::Gt(50), testing::Gt(50), testing::Gt(50), testing::Gt(50)));
    Shuffle(numbers);
    EXPECT_THAT(numbers, testing::UnorderedElementsAre(1, 2, 3, 4));
}

TEST(ExtensionsVector, RotateTowardsTurnsAndStretchesByItsSteps) {
    // The angle goes 0.5 radians from 0 towards a quarter turn, and the length 0.25 from 1 towards
    // 2, hence 1.25.
    const Vector2 turned = RotateTowards({1, 0}, {0, 2}, 0.5f, 0.25f);
    EXPECT_NEAR(turned.x, 1.25f * std::cos(0.5f), 1e-6);
    EXPECT_NEAR(turned.y, 1.25f * std::sin(0.5f), 1e-6);
    // The shorter way round, across the angle where the sign changes.
    const Vector2 across = RotateTowards({-1, 0.1f}, {-1, -0.1f}, 10, 0);
    // A step of 10 is far more than the angle between them, and the turn stops at the target.
    EXPECT_NEAR(across.y, -0.1f, 1e-6);
}

struct Row : Engine::Component {
    int price = 0;
    static void Describe(Engine::Description<Row>& d) {
        d.Bases<Engine::Component>();
        d.Authored<&Row::price>();
    }
};

TEST(ExtensionsObject, RowsAreReusedAndCopiedFromTheFirst) {
    Engine::Program program;
    Engine::Class::Register<Row>();
    Engine::SceneObject& list = Engine::Scenes::Current().Add("Main").Root().AddChild("list");
    list.AddChild("row").Add<Row>().price = 7;
    list.AddChild("row").Add<Row>().price = 8;
    Engine::Component& screen = list.Add<Engine::Component>();

    std::vector<Row*> cache;
    // Place 4 with two rows present makes three copies of the first row, so the new ones cost 7.
    Row* const fifth = GetChildOrClone(screen, 4, cache);
    EXPECT_EQ(list.Children().size(), 5u);
    EXPECT_EQ(&fifth->Object(), list.Children()[4]);
    EXPECT_EQ(fifth->price, 7);
    // The second row was there already and keeps its own price.
    EXPECT_EQ(GetChildOrClone(screen, 1, cache)->price, 8);
    // A negative place gives null and adds no row.
    EXPECT_EQ(GetChildOrClone(screen, -1, cache), nullptr);
    EXPECT_EQ(list.Children().size(), 5u);
}

TEST(ExtensionsObject, KnowsItsPlaceInTheScene) {
    Engine::Program program;
    Engine::SceneObject& a = Engine::Scenes::Current().Add("Main").Root().AddChild("A");
    Engine::SceneObject& b = a.AddChild("B");
    // The root of the scene isn't counted, and it appears neither among the ascending objects nor
    // in the path.
    EXPECT_EQ(GetNestingDepth(a), 0);
    EXPECT_EQ(GetNestingDepth(b), 1);
    EXPECT_THAT(GetAscending(b), ElementsAre(&b, &a));
    EXPECT_EQ(GetScenePath(b), "/A/B");

    // A number in parentheses at the end is replaced, or removed by an empty postfix. "(2)" alone
    // is taken as the name itself, so the postfix is added behind it.
    const char* const names[][3] = {
        {"Guest", "3", "Guest(3)"}, {"Guest(2)", "3", "Guest(3)"}, {"Guest(2)", "", "Guest"}, {"(2)", "3", "(2)(3)"}};
    for (const auto& [before, postfix, after] : names) {
        b.name = before;
        SetNamePostfix(b, postfix);
        EXPECT_EQ(b.name, after);
    }
}

} // namespace
} // namespace Korvane::Helpers
