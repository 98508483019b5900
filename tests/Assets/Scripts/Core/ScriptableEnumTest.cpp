#include "Core/ScriptableEnum.h"

#include "engine/runtime/ValueTypes.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace TestGame {

class RoomIds;
class RoomId : public Core::Entry<RoomIds, RoomId> {
public:
    int beds = 0;
    std::vector<RoomId*> parts;
    int partOf = 0;

    static void Describe(Engine::Description<RoomId>& d) {
        Entry::Describe(d);
        d.Authored<&RoomId::beds, &RoomId::parts>();
    }

protected:
    void OnEnable() override {
        for (RoomId* part : parts)
            ++part->partOf;
    }
};
class SuiteId : public RoomId {
public:
    static void Describe(Engine::Description<SuiteId>& d) { d.Bases<RoomId>(); }

private:
    std::string LocalizationPrefix() const override { return ""; }
};
class RoomIds : public Core::ScriptableEnum<RoomIds, RoomId> {
public:
    RoomId* largest = nullptr;

    static void Describe(Engine::Description<RoomIds>& d) {
        ScriptableEnum::Describe(d);
        d.Authored<&RoomIds::largest>();
    }
};

class ColorIds;
class ColorId : public Core::Entry<ColorIds, ColorId> {};
class ColorIds : public Core::ScriptableEnum<ColorIds, ColorId> {};

struct Booking {
    RoomId* room = nullptr;
    static void Describe(Engine::Description<Booking>& d) { d.Saved("Room", &Booking::room); }
};

class ScriptableEnumTest : public testing::Test {
protected:
    ScriptableEnumTest() {
        Engine::Class::Register<RoomId, SuiteId, RoomIds, ColorId, ColorIds>();
        content.Write("Resources/Ids/RoomIds.json", R"({
            "$type": "TestGame.RoomIds",
            "all": [
                {"name": "Great Hall", "parts": ["guard_tower", "Cellar"]},
                {"name": "GuardTower", "beds": 2},
                "Cellar",
                {"$type": "TestGame.SuiteId", "name": "Royal Suite", "beds": 1},
                "cellar."
            ],
            "largest": "great hall"
        })");
        content.Write("Resources/Ids/ColorIds.json", R"({"all": ["Red", "Green"]})");
    }

    ContentFolder content;
    Engine::Program program{content.Options()};
};

} // namespace TestGame

using namespace TestGame;

TEST_F(ScriptableEnumTest, FindsEntriesByTheLettersAndDigitsOfTheirNames) {
    RoomId* const tower = RoomIds::All().at(1);
    EXPECT_EQ(tower->beds, 2);
    for (const char* name : {"GuardTower", "guard_tower", "GUARD TOWER", "-Guard-Tower.", "GuardéTower"})
        EXPECT_EQ(RoomIds::TryGet(name), tower) << name;
    for (const char* name : {"GuardTowers", "Guard", ""})
        EXPECT_EQ(RoomIds::TryGet(name), nullptr) << name;

    EXPECT_EQ(RoomIds::All().size(), 5u);
    EXPECT_EQ(RoomIds::TryGet("Cellar"), RoomIds::All().back()) << "of equal names the last one counts";
    EXPECT_THAT(ColorIds::All(), ElementsAre(ColorIds::TryGet("red"), ColorIds::TryGet("green")));
}

TEST_F(ScriptableEnumTest, EntriesReferToEachOtherAndWakeUpTogether) {
    RoomId* const hall = RoomIds::TryGet("Great Hall");
    EXPECT_THAT(hall->parts, ElementsAre(RoomIds::TryGet("GuardTower"), RoomIds::TryGet("Cellar")));
    EXPECT_EQ(RoomIds::TryGet("GuardTower")->partOf, 1);
    EXPECT_EQ(RoomIds::Instance().largest, hall);
}

TEST_F(ScriptableEnumTest, NamesItsEntriesForPeopleAndTranslations) {
    const RoomId& hall = *RoomIds::TryGet("greathall");
    EXPECT_EQ(hall.ToString(), "RoomId::Great Hall");
    EXPECT_EQ(hall.ToLocalizationId(), "roomid_great hall");
    EXPECT_EQ(hall.ToLocalizationId("short"), "roomid_great hall_short");
    EXPECT_EQ(RoomIds::TryGet("royalsuite")->ToLocalizationDescriptionId(), "royal suite_desc");
}

TEST_F(ScriptableEnumTest, SavesHoldEntriesByName) {
    Booking booking{RoomIds::TryGet("GuardTower")};
    EXPECT_EQ(Engine::ToJson(booking).Dump(), R"({"Room":"GuardTower"})");
    Engine::FromJson(booking, Engine::Json::Parse(R"({"Room": "Great Hall"})"));
    EXPECT_EQ(booking.room, RoomIds::All().front());
}

TEST_F(ScriptableEnumTest, RefusesWrongEntriesWithTheirFile) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"all": [{"beds": 1}]})", "needs a name"},
        {R"({"all": [{"name": "A", "bed": 1}]})", "bed"},
        {R"({"all": [{"name": "A", "parts": ["B"]}]})", "'B'"},
    };
    for (const auto& [json, problem] : cases) {
        content.Write("Resources/Ids/RoomIds.json", json);
        try {
            RoomIds::All();
            ADD_FAILURE() << json;
        } catch (const std::exception& failure) {
            EXPECT_THAT(failure.what(), testing::AllOf(HasSubstr("RoomIds.json"), HasSubstr(problem)));
        }
    }
}
