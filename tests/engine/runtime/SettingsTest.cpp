/*
 * Settings answers from the text that a Program was built with, so each test makes its Program
 * first and then asks the static readers by name. A value that is missing or null gives way to the
 * fallback the caller passed. A text that is no acceptable address, mail address or secret comes
 * back empty and leaves an entry in the log. A wrong number or unreadable settings throw instead,
 * with the place named in the message.
 */
#include "engine/runtime/Settings.h"

#include "engine/runtime/Program.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::HasSubstr;

TEST(Settings, AnswerWhatTheRunWasToldOrTheUsualValue) {
    const Program program({.settings = R"({"server": "http://here", "period": 2.5, "size": null})"});
    EXPECT_EQ(Settings::Text("server", "none"), "http://here");
    EXPECT_EQ(Settings::Number("period", 1), 2.5);
    // A null counts like a missing key: 7 comes back, neither 0 nor a failure.
    EXPECT_EQ(Settings::Number("size", 7), 7);
    EXPECT_EQ(Settings::Text("name", "none"), "none");
}

TEST(Settings, AnAddressIsSafeOrCountsAsNone) {
    const std::pair<const char*, bool> cases[] = {
        {"https://example.org/time", true},
        {"http://127.0.0.1:18474/time?a=b@c", true},
        {"http://localhost", true},
        {"local:/time", true},
        {"http://example.org/", false},
        {"http://localhost.example.org/", false},
        {"http://localhost:80@example.org/", false},
        {"http://127.0.0.1\\@example.org/", false},
        {"https://", false},
        {"https://example.org/ x", false},
        {"ftp://example.org/", false},
    };
    for (const auto& [address, isSafe] : cases) {
        // Dump escapes the backslash of one of the addresses, which would break a settings text
        // put together by hand. A new Program for each case also starts with an empty log, or the
        // count below would grow from case to case.
        const Program program({.settings = Json(Json::Object{{"server", address}}).Dump()});
        // Asked twice, since a refused address may be reported once only, however often it is
        // read.
        for (int asked = 0; asked < 2; asked++)
            EXPECT_EQ(Settings::Address("server"), isSafe ? address : "");
        EXPECT_EQ(Log::Entries().size(), isSafe ? 0u : 1u) << address;
    }
}

TEST(Settings, WhatIsNoMailAddressOrSecretCountsAsNone) {
    const Program program({.settings = R"({"mail": "pip@example.org", "two": "pip@example.org,you@example.org",
        "more": "pip@example.org?cc=you", "name": "Pip", "number": 7, "key": "s3cret"})"});
    EXPECT_EQ(Settings::MailAddress("mail"), "pip@example.org");
    for (const char* const name : {"two", "more", "name", "number"})
        EXPECT_EQ(Settings::MailAddress(name), "") << name;
    EXPECT_EQ(Settings::MailAddress("none", "us@example.org"), "us@example.org");
    EXPECT_EQ(Settings::Secret("key"), "s3cret");
    EXPECT_EQ(Settings::Secret("number"), "");
    // Five answers were refused, but "number" is among them twice and leaves one entry. The
    // missing "none" is no mistake and leaves nothing.
    EXPECT_EQ(Log::Entries().size(), 4u);
}

TEST(Settings, AddressesMayStandUnderNames) {
    const Program program(
        {.settings = R"({"pages": {"German": "https://a.b/de", "Greek": 7}, "page": "https://a.b"})"});
    using Pages = std::vector<std::pair<std::string, std::string>>;
    // An entry that is no address is left out, and the others stay: "Greek" is 7 and falls away. A
    // plain text instead of an object gives an empty list.
    EXPECT_EQ(Settings::Addresses("pages"), (Pages{{"German", "https://a.b/de"}}));
    EXPECT_EQ(Settings::Addresses("page"), Pages());
    EXPECT_EQ(Settings::Addresses("others"), Pages());
    EXPECT_EQ(Settings::Address("page", "https://c.d"), "https://a.b");
    EXPECT_EQ(Settings::Address("other", "https://c.d"), "https://c.d");
    // The fallback has to pass the same check as a value from the settings, so plain http to
    // another host is refused here too.
    EXPECT_EQ(Settings::Address("other", "http://c.d"), "");
}

TEST(Settings, NonsenseIsNamed) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"period": "often"})", "the settings.period: \"often\" is no number"},
        {R"(["period", 3])", "the settings: an object is needed"},
        {R"({"period": )", "the settings:1: syntax error"},
    };
    for (const auto& [text, problem] : cases) {
        // Built outside the try block: even broken settings must let a Program start, and the
        // failure comes when the first value is asked for.
        const Program program({.settings = text});
        try {
            Settings::Number("period", 1);
            ADD_FAILURE() << text;
        } catch (const std::exception& failure) {
            EXPECT_THAT(failure.what(), HasSubstr(problem));
        }
    }
}
