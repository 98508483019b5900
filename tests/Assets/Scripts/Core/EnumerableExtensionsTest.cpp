#include "Core/Extensions/EnumerableExtensions.h"

#include <gtest/gtest.h>
#include <memory>
#include <optional>
#include <string>
#include <vector>

using namespace Core;

template <class Range>
static auto List(Range&& range) {
    std::vector<std::decay_t<decltype(*range.begin())>> list;
    for (auto&& element : range)
        list.push_back(element);
    return list;
}

TEST(EnumerableExtensions, SelectWhereMapsEachElementOnceAndSkipsNone) {
    const std::vector<int> source{1, 2, 3, 4};
    int calls = 0;
    auto halves = SelectWhere(source, [&](int x) {
        ++calls;
        return x % 2 ? std::nullopt : std::optional(x / 2.0);
    });
    EXPECT_EQ(calls, 0) << "lazy";
    EXPECT_EQ(List(halves), (std::vector{1.0, 2.0}));
    EXPECT_EQ(calls, 4);
    EXPECT_EQ(List(halves).size(), 2u);
    EXPECT_EQ(calls, 8) << "each walk maps anew";
}

TEST(EnumerableExtensions, SelectWhereAcceptsPointersAndPositions) {
    const std::vector<std::string> words{"a", "b", "c"};
    std::vector<int> positions;
    auto found = SelectWhere(words, [&](const std::string& word, int index) {
        positions.push_back(index);
        return word == "b" ? nullptr : &word;
    });
    EXPECT_EQ(List(found), (std::vector{&words[0], &words[2]}));
    EXPECT_EQ(positions, (std::vector{0, 1, 2}));

    auto shared = SelectWhere(std::vector{0, 5}, [](int x) { return x ? std::make_shared<int>(x) : nullptr; });
    EXPECT_EQ(*List(shared).at(0), 5) << "a temporary source lives on in the result";
}

TEST(EnumerableExtensions, SelectWhileEndsAtTheFirstNone) {
    const std::vector<int> source{1, 0, 3};
    std::vector<int> asked;
    auto selected = SelectWhile(source, [&](int x) {
        asked.push_back(x);
        return x ? std::optional(x) : std::nullopt;
    });
    EXPECT_EQ(List(selected), (std::vector{1}));
    EXPECT_EQ(asked, (std::vector{1, 0}));
}

TEST(EnumerableExtensions, RepeatWalksTheSourceAgain) {
    std::vector<int> source{1, 2};
    EXPECT_EQ(List(Repeat(source, 3)), (std::vector{1, 2, 1, 2, 1, 2}));
    EXPECT_TRUE(List(Repeat(source, 0)).empty());
    source.clear();
    EXPECT_TRUE(List(Repeat(source, 3)).empty());
}

TEST(EnumerableExtensions, ArgMinGivesTheFirstOfTheSmallest) {
    const std::vector<std::pair<char, double>> source{{'a', 5}, {'b', 3}, {'c', 3}};
    EXPECT_EQ(ArgMin(source, [](auto& x) { return x.second; }).first, 'b');
    const std::vector<std::pair<char, double>> odd{{'a', 1}, {'b', NAN}, {'c', NAN}, {'d', -1}};
    EXPECT_EQ(ArgMin(odd, [](auto& x) { return x.second; }).first, 'b');
    EXPECT_THROW(ArgMin(std::vector<int>(), std::identity()), std::out_of_range);
}
