/*
 * Loads small described classes from JSON files in two temporary content folders, and checks
 * references, precedence, failures and saved names. A test writes files below a Resources folder
 * and asks Assets for them by the path inside it, without the extension. Loading fills the fields
 * through Describe and then runs OnEnable, which may still refuse the values. Signs come from no
 * file: they live in a part of the running Program, so looking one up needs the fixture's Program.
 */
#include "engine/runtime/Asset.h"
#include "engine/runtime/Program.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Sign : Asset {
    static Sign* FindNamed(std::string_view name);
    static void Describe(Description<Sign>& d) { d.Bases<Asset>(); }
};

struct Room : Asset {
    int beds = 0;
    Room* next = nullptr;
    std::shared_ptr<Room> annex;
    // A plain pointer that owns nothing; files hold the sign's name, and reading turns it back
    // into a pointer through Sign::FindNamed.
    const Sign* sign = nullptr;
    std::string seen; // what the neighbours held when this room woke up

    // Runs after the fields are filled, so it can reject values and read the neighbour's. A throw
    // here makes the whole load fail.
    void OnEnable() override {
        if (beds < 0)
            throw std::runtime_error("a room can't have " + std::to_string(beds) + " beds");
        if (next)
            seen = next->Name() + std::to_string(next->beds);
    }
    // Fields given to Authored are read from content files but left out by ToJson; only sign,
    // given to Both, shows up in a save.
    static void Describe(Description<Room>& d) {
        d.Bases<Asset>();
        d.Authored<&Room::next, &Room::annex>();
        d.Both("sign", &Room::sign);
        d.Authored<&Room::beds>();
    }
};

struct Signs {
    std::vector<std::shared_ptr<Sign>> all;
};
// Gives the first sign of that name, or null. The list keeps ownership, so the pointer is good
// only while some shared_ptr holds the sign.
Sign* Sign::FindNamed(std::string_view name) {
    for (const auto& sign : Program::Part<Signs>().all)
        if (sign->Name() == name)
            return sign.get();
    return nullptr;
}

struct AssetTest : testing::Test {
    ContentFolder folder;
    // Must come after folder, whose paths its initializer uses.
    Program program{{.contentFolders = {folder / "first", folder / "second"}}};

    AssetTest() { Class::Register<Asset, Sign, Room>(); }

    // Gives "none" when the load succeeds, so a test that expects a problem text fails instead of
    // passing unnoticed.
    static std::string FailureOf(const std::string& path) {
        try {
            Assets::Load<Room>(path);
            return "none";
        } catch (const std::exception& failure) {
            return failure.what();
        }
    }
};

TEST_F(AssetTest, CirclesWakeUpWhenAllOfThemAreFilled) {
    folder.Write("second/Resources/A.json", R"({"next": "Rooms/B", "beds": 1})");
    folder.Write("second/Resources/Rooms/B.json", R"({"next": "Rooms/C", "beds": 2})");
    folder.Write("second/Resources/Rooms/C.json", R"({"next": "A", "beds": 3, "annex": {"name": "Attic", "beds": 4}})");
    const auto a = Assets::Load<Room>("A");
    EXPECT_EQ(a->next->next->next, a.get());
    // A saw B with 2 beds, B saw C with 3, and C saw A with 1. Had C woken up before A was filled,
    // its part would be "A0".
    EXPECT_EQ(a->seen + a->next->seen + a->next->next->seen, "B2C3A1");
    EXPECT_EQ(a->next->next->annex->Name(), "Attic");
    // The second load gives the same object, not a fresh copy.
    EXPECT_EQ(Assets::Load<Room>("A"), a);
}

TEST_F(AssetTest, TheFirstFolderWinsAndAllFindsWhatNamesItsClass) {
    folder.Write("first/Resources/Rooms/B.json", R"({"$type": "Engine.Room", "beds": 1})");
    folder.Write("second/Resources/Rooms/B.json", R"({"$type": "Engine.Room", "beds": 2})");
    folder.Write("second/Resources/Rooms/A.json", R"({"$type": "Engine.Room"})");
    folder.Write("second/Resources/Rooms/Nameless.json", "{}");
    folder.Write("second/Resources/Elsewhere.json", R"({"$type": "Engine.Room"})");
    Assets::Add("Rooms/Made", Make<Room>());
    std::vector<std::string> names;
    for (const auto& room : Assets::All<Room>("Rooms/"))
        names.push_back(room->Name() + std::to_string(room->beds));
    // B has 1 bed because the first folder hides the second one's file. Nameless has no "$type"
    // and Elsewhere lies outside "Rooms/", so both are missing, while Made counts although it has
    // no file.
    EXPECT_THAT(names, ElementsAre("A0", "B1", "Made0"));
}

TEST_F(AssetTest, WhatIsWrongIsNamedWithFileAndField) {
    struct Case {
        std::string text, problem;
    };
    const Case cases[] = {
        {"{\n\"beds\": }", "Bad.json:2: syntax error"},
        {R"({"bets": 1})", "Bad.json: Engine.Room.bets: Engine.Room has no such field"},
        {R"({"beds": "two"})", "Bad.json: Engine.Room.beds: \"two\" is no whole number"},
        {R"({"next": "Nowhere"})", "Bad.json: Engine.Room.next: There is no Engine.Room 'Nowhere'"},
        {R"({"sign": "Exit"})", "Bad.json: Engine.Room.sign: There is no Engine.Sign 'Exit'"},
        {R"({"annex": {"$type": "Engine.Sign"}})", "Bad.json: Engine.Room.annex: 'Engine.Sign' is no Engine.Room"},
        {R"({"annex": {"annex": {"x": 1}}})", "Bad.json: Engine.Room.annex.annex.x: Engine.Room has no such field"},
        {R"({"$type": "Engine.Rom"})", "Bad.json: there is no class 'Engine.Rom'"},
        {R"({"beds": -1})", "Bad.json: a room can't have -1 beds"},
    };
    for (const auto& [text, problem] : cases) {
        // Overwrites the same path each time, which works only because a failed load leaves
        // nothing behind under that name.
        folder.Write("first/Resources/Bad.json", text);
        EXPECT_THAT(FailureOf("Bad"), HasSubstr(problem));
    }
    folder.Write("first/Resources/Outer.json", R"({"next": "Bad"})");
    // The outer file and field come first, so the text leads from the asset asked for to the one
    // that failed.
    EXPECT_THAT(FailureOf("Outer"), HasSubstr("Outer.json: Engine.Room.next: "));
    EXPECT_THAT(FailureOf("Missing"), HasSubstr("Missing.json"));

    // Once mended it can be loaded.
    folder.Write("first/Resources/Bad.json", R"({"beds": 1})");
    // Outer failed before because of Bad, and loads now without having been changed itself.
    EXPECT_EQ(Assets::Load<Room>("Outer")->next->beds, 1);
}

TEST_F(AssetTest, SavesNameAssetsAndOutliveThem) {
    const auto sign = Make<Sign>();
    sign->SetName("Exit");
    Program::Part<Signs>().all = {sign};
    Room room;
    room.sign = sign.get();
    const Json saved = ToJson(room);
    EXPECT_EQ(saved.Dump(), R"({"sign":"Exit"})");
    // The clone points to the very same sign; an asset that is only referred to isn't copied.
    EXPECT_EQ(Clone(room)->sign, sign.get());

    Room loaded;
    FromJson(loaded, saved);
    EXPECT_EQ(loaded.sign, sign.get());
    // The local shared_ptr still holds the sign, so loaded.sign doesn't dangle here; only the
    // lookup by name finds nothing.
    Program::Part<Signs>().all.clear();
    FromJson(loaded, saved);
    // A name that is gone from a save clears the old pointer and is logged, whereas the same
    // problem in a content file makes the load throw.
    EXPECT_EQ(loaded.sign, nullptr);
    EXPECT_THAT(Log::Entries().back().text, HasSubstr("There is no Engine.Sign 'Exit'"));
}

} // namespace
} // namespace Engine
