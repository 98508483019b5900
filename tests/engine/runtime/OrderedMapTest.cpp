/*
 * Checks a map and a set that are walked in the order in which their keys were added. Lookups,
 * removals, copies and moves must keep that order, and references to entries must survive changes
 * to others.
 */
#include "engine/runtime/OrderedMap.h"

#include <gmock/gmock.h>

#include <memory>
#include <string>

using namespace Engine;
using testing::ElementsAre;
using testing::Pair;

namespace {

TEST(OrderedMap, IsWalkedInOrderOfInsertion) {
    OrderedMap<std::string, int> map{{"c", 1}, {"a", 2}, {"b", 3}};
    int& kept = map.At("b");
    EXPECT_TRUE(map.Remove("c"));
    EXPECT_FALSE(map.Remove("c"));
    // Setting a key that exists changes its value in place. "c" was removed, so it comes back at
    // the end.
    map.Set("a", 20);
    map["c"] = 4;
    EXPECT_FALSE(map.Add("b", 0).second);
    EXPECT_THAT(map, ElementsAre(Pair("a", 20), Pair("b", 3), Pair("c", 4)));
    // The entry has the same address although one before it was removed and another added.
    EXPECT_EQ(&kept, map.Find("b"));
    EXPECT_THROW(map.At("x"), std::out_of_range);
}

TEST(OrderedMap, CopiesAndMovesStandOnTheirOwn) {
    OrderedMap<std::string, int> map{{"b", 1}, {"a", 2}};
    OrderedMap<std::string, int> copy = map;
    // If the copy still pointed into the first map, this would change that map too.
    copy.Remove("b");
    copy["b"] = 5;
    EXPECT_THAT(map, ElementsAre(Pair("b", 1), Pair("a", 2)));
    const OrderedMap<std::string, int> moved = std::move(map);
    EXPECT_EQ(*moved.Find("a"), 2);
    EXPECT_THAT(copy, ElementsAre(Pair("a", 2), Pair("b", 5)));
}

TEST(OrderedMap, HoldsWhatCanOnlyBeMoved) {
    OrderedMap<int, std::unique_ptr<int>> map;
    map.Set(1, std::make_unique<int>(5));
    // Replacing a value must move it, since a unique_ptr can't be copied.
    map.Set(1, std::make_unique<int>(6));
    EXPECT_EQ(*map.At(1), 6);
}

TEST(OrderedSet, IsWalkedInOrderOfInsertion) {
    OrderedSet<std::string> set{"c", "a", "c", "b"};
    EXPECT_TRUE(set.Remove("a"));
    EXPECT_TRUE(set.Add("a"));
    EXPECT_FALSE(set.Add("b"));
    EXPECT_THAT(set, ElementsAre("c", "b", "a"));
    EXPECT_THAT(OrderedSet<std::string>(set), ElementsAre("c", "b", "a"));
}

} // namespace
