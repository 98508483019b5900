#include "Core/Random/Randomizer.h"

#include "engine/runtime/Program.h"

#include <gmock/gmock.h>
#include <map>

using namespace Core;
using testing::HasSubstr;

namespace {

struct Prize : IProbable {
    Prize(char name, float probability) : name(name), probability(probability) {}
    float Probability() const override { return probability; }

    char name;
    float probability;
};

std::map<char, int> Draw(const std::vector<Prize>& prizes, int times) {
    const Randomizer<Prize> randomizer(prizes);
    std::map<char, int> counts;
    for (int i = 0; i < times; ++i)
        ++counts[randomizer.Pick()->name];
    return counts;
}

} // namespace

TEST(Randomizer, PicksByProbability) {
    const Engine::Program program;
    const auto counts = Draw({{'a', 0.25f}, {'b', 0}, {'c', 0.75f}}, 4000);
    EXPECT_NEAR(counts.at('a'), 1000, 100);
    EXPECT_NEAR(counts.at('c'), 3000, 100);
    EXPECT_FALSE(counts.contains('b'));
    EXPECT_TRUE(Engine::Log::Entries().empty());
}

TEST(Randomizer, FallsBackToTheFirstMostProbable) {
    const Engine::Program program;
    EXPECT_EQ(Draw({{'a', 0}, {'b', 1e-6f}, {'c', 1e-6f}}, 10), (std::map<char, int>{{'b', 10}}));
    EXPECT_THAT(Engine::Log::Entries().back().text, HasSubstr("Prize[] is not normalized"));

    const std::vector<Prize> none;
    EXPECT_EQ(Randomizer<Prize>(none).Pick(), nullptr);
}

TEST(Distributions, CanBeAuthored) {
    const auto file = Engine::Json::Parse(R"({"density": [{"outcome": 7, "probability": 0.25}]})");
    SimplePartialDistribution<int> partial;
    Engine::FromJson(partial, file, Engine::Form::Authored);
    EXPECT_EQ(ToDistribution(partial, std::vector{7, 8}).GetProbability(8), 0.75f);
}

TEST(Distributions, SpreadTheRestOverOutcomesWithoutAProbability) {
    const Engine::Program program;
    const std::vector<char> sample{'a', 'b', 'c', 'd'};
    SimplePartialDistribution<char> partial;
    partial.density = {{'a', 0.5f}};
    const auto refilled = ToDistribution(partial, sample);
    EXPECT_FLOAT_EQ(refilled.GetProbability('a'), 0.5f);
    EXPECT_FLOAT_EQ(refilled.GetProbability('b'), 0.5f / 3);

    partial.density = {{'a', 0.7f}, {'b', 0.6f}};
    EXPECT_EQ(ToDistribution(partial, sample).GetProbability('c'), 0);
    EXPECT_THAT(Engine::Log::Entries().back().text, HasSubstr("char[4] is greater than 1"));

    const Randomizer even(sample, UniformDistribution<char>(4));
    std::map<char, int> counts;
    for (int i = 0; i < 4000; ++i)
        ++counts[*even.Pick()];
    for (const char outcome : sample)
        EXPECT_NEAR(counts[outcome], 1000, 120) << outcome;
}
