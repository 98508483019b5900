#include "engine/runtime/Settings.h"

#include "engine/runtime/Program.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::HasSubstr;

TEST(Settings, AnswerWhatTheRunWasToldOrTheUsualValue) {
    const Program program({.settings = R"({"server": "http://here", "period": 2.5, "size": null})"});
    EXPECT_EQ(Settings::Text("server", "none"), "http://here");
    EXPECT_EQ(Settings::Number("period", 1), 2.5);
    EXPECT_EQ(Settings::Number("size", 7), 7);
    EXPECT_EQ(Settings::Text("name", "none"), "none");
}

TEST(Settings, NonsenseIsNamed) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"period": "often"})", "the settings.period: \"often\" is no number"},
        {R"(["period", 3])", "the settings: an object is needed"},
        {R"({"period": )", "the settings:1: syntax error"},
    };
    for (const auto& [text, problem] : cases) {
        const Program program({.settings = text});
        try {
            Settings::Number("period", 1);
            ADD_FAILURE() << text;
        } catch (const std::exception& failure) {
            EXPECT_THAT(failure.what(), HasSubstr(problem));
        }
    }
}
