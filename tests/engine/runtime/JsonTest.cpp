/*
 * Checks reading and writing of JSON as text and as BSON: that a round trip keeps everything, that
 * errors say what is wrong and where, and that damaged input ends in an ordinary exception.
 * FailureOf turns such an exception into its message, so that tests can compare it.
 */
#include "engine/runtime/Json.h"

#include <cmath>
#include <gmock/gmock.h>

namespace Engine {
namespace {

using testing::HasSubstr;

// Gives "none" if the action succeeds. Exceptions of other types than runtime_error pass through
// and fail the test.
std::string FailureOf(auto action) {
    try {
        action();
        return "none";
    } catch (const std::runtime_error& failure) {
        return failure.what();
    }
}

TEST(Json, SplitsAListWithoutReadingIt) {
    using Items = std::vector<std::string_view>;
    // Commas within strings and inner lists don't split, an escaped quote doesn't end a string,
    // and what follows the closing bracket is ignored.
    EXPECT_EQ(Json::Split(R"([{"a":"]\",{\\"},[1,2],"x,y",3]}, 7)"),
              (Items{R"({"a":"]\",{\\"})", "[1,2]", R"("x,y")", "3"}));
    EXPECT_EQ(Json::Split("[]"), Items());
    EXPECT_EQ(Json::Split(""), Items());
    // The item that is cut off is dropped, the finished one before it stays.
    EXPECT_EQ(Json::Split(R"([1,"cut o)"), Items{"1"});
}

TEST(Json, KeepsOrderKindsAndExactNumbers) {
    // The text is already in the compact form that Dump writes, so it can be compared as it is. It
    // has the least 64-bit integer, the smallest double, and 1.0, which must not turn into 1.
    const std::string text =
        R"({"z":1,"a":[null,true,-9223372036854775808,0.1,5e-324,1.0,1e+300],"":"q\"\\\n\u0001é😀","o":{},"l":[]})";
    const Json json = Json::Parse(text);
    EXPECT_EQ(json.Dump(), text);
    EXPECT_EQ(Json::FromBson(json.ToBson()), json);
    EXPECT_EQ(Json::Parse(json.Dump(4)), json);
    EXPECT_EQ(Json::Parse(R"({"a":[1,{"b":2}],"c":{}})").Dump(2),
              "{\n  \"a\": [\n    1,\n    {\n      \"b\": 2\n    }\n  ],\n  \"c\": {}\n}");
}

TEST(Json, HoldsWhatJsonHasNoFormFor) {
    Json json;
    json["nan"] = NAN;
    json["far"] = -HUGE_VAL;
    // The literal is split because "b" would otherwise count as a further digit of the hex escape.
    json["broken"] = "a\xFF"
                     "b";
    for (const Json& read : {Json::Parse(json.Dump()), Json::FromBson(json.ToBson())}) {
        EXPECT_TRUE(std::isnan(read.Find("nan")->AsNumber()));
        EXPECT_EQ(read.Find("far")->AsNumber(), -HUGE_VAL);
    }
    EXPECT_THAT(json.Dump(), HasSubstr("\"a\uFFFDb\""));
}

TEST(Json, SaysWhereATextIsWrong) {
    struct Case {
        std::string text, problem;
    };
    const Case cases[] = {
        {"{\n\n  \"a\": tru\n}", "Rooms.json:3: syntax error"},
        {"", "Rooms.json:1: "}, // how it goes on depends on the library
        {"[\n1e999]", "Rooms.json:2: number overflow"},
        {"{}\n{}", "Rooms.json:2: syntax error"},
        {"{\"a\": 1, \"b\": 2, \"a\": 3}", "the member \"a\" stands twice"},
        {std::string(100'000, '['), "nested too deeply"},
        {"\"\xC0\x80\"", "UTF-8"},
    };
    for (const auto& [text, problem] : cases)
        EXPECT_THAT(FailureOf([&] { Json::Parse(text, "Rooms.json"); }), HasSubstr(problem)) << text.substr(0, 20);
    EXPECT_EQ(FailureOf([] { Json::Parse("[1.5]").Items()[0].AsInteger(); }), "1.5 is no whole number");
    EXPECT_EQ(FailureOf([] { Json(5).AsText(); }), "5 is no text");
}

TEST(Json, DamagedBsonIsRefusedOrReadButNeverWorse) {
    const std::string whole = Json::Parse(R"({"a":[1,2.5,"text"],"b":{"c":null,"d":true},"e":123456789012})").ToBson();
    for (size_t size = 0; size < whole.size(); size++)
        EXPECT_THROW(Json::FromBson(whole.substr(0, size)), std::runtime_error) << size;
    // One flipped bit may still give a readable document, so either outcome will do, as long as a
    // failure is a runtime_error.
    for (size_t bit = 0; bit < whole.size() * 8; bit++) {
        std::string damaged = whole;
        damaged[bit / 8] = char(damaged[bit / 8] ^ (1 << bit % 8));
        FailureOf([&] { Json::FromBson(damaged); });
    }
    // A list can't be the outermost value in BSON.
    EXPECT_THROW(Json(Json::List()).ToBson(), std::runtime_error);
}

} // namespace
} // namespace Engine
