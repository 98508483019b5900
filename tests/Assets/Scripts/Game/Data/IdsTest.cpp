#include "Game/Data/Ids/Descriptors.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "engine/runtime/OrderedMap.h"
#include "tests/Assets/Scripts/Game/Data/GameData.h"

#include <gmock/gmock.h>

namespace Game::Data {

using testing::ElementsAre;

struct Ids : testing::Test {
    ContentFolder content;
    GameData data{content};
};

TEST_F(Ids, DescriptorsReadAndWriteTheirTexts) {
    ModuleId* const bed = ModuleIds::TryGet("Bed");
    struct Case {
        const char* text;
        ModuleId* id;
        int index;
        const char* written;
    };
    for (const Case& each : {Case{"Bed", bed, 0, "Bed"}, Case{"bed_2", bed, 2, "Bed_2"}, Case{"Bed_x", bed, 0, "Bed"},
                             Case{"Bed_2_3", bed, 0, "Bed"}, Case{"Big_Bed_2", nullptr, 0, "Big_Bed_2"}}) {
        const ModuleDescriptor module{std::string_view(each.text)};
        EXPECT_EQ(module.id, each.id) << each.text;
        EXPECT_EQ(module.index, each.index) << each.text;
        EXPECT_EQ(module.ToString(), each.written);
    }
    EXPECT_EQ(ModuleDescriptor(bed, -3).ToString(), "Bed");

    const UnitDescriptor guest("Guest_0");
    EXPECT_EQ(guest, UnitDescriptor(UnitIds::TryGet("Guest"), 0));
    EXPECT_EQ(guest.ToString(), "Guest_0");
    EXPECT_TRUE(guest.IsValid());
    EXPECT_FALSE(UnitDescriptor(" ").IsValid());
}

TEST_F(Ids, KeysOfWhatNoLongerExistsStayInTheSave) {
    const Engine::Json saved = Engine::Json::Parse(R"({"Bed_2":1,"Sauna":2,"Sauna_1":3,"Pool":4})", "save");
    Engine::OrderedMap<ModuleDescriptor, int> levels;
    Engine::Loader loader(Engine::Form::Saved);
    Engine::LoadValue(levels, saved, loader);
    Engine::Saver saver(Engine::Form::Saved);
    EXPECT_EQ(Engine::TypeOf<decltype(levels)>::Save(levels, saver).Dump(), saved.Dump());
}

TEST_F(Ids, GroupsLieWithinGroups) {
    UnitsGroup& guests = *UnitsGroups::TryGet("Guests");
    UnitsGroup& special = *UnitsGroups::TryGet("GuestsSpecial");
    EXPECT_TRUE(special.IsWithin(guests) && special.IsBelow(guests) && guests.IsWithin(guests));
    EXPECT_FALSE(guests.IsWithin(special) || guests.IsBelow(guests));
    EXPECT_THAT(special.EnumerateAscending(true), ElementsAre(&special, &guests, UnitsGroups::TryGet("Everybody")));
    EXPECT_THAT(guests.EnumerateDescending(true), ElementsAre(&guests, &special));
    EXPECT_THAT(special.GetExitsCountParamIds(true),
                ElementsAre(ParamIds::TryGet("GuestsSpecialExits"), ParamIds::TryGet("GuestsExits")));
    EXPECT_EQ(special.UnitParamIdsRecursive(), guests.unitParams);
    EXPECT_TRUE(guests.IsGroupParamIdSelf(guests.unitParams.at(0)));
    EXPECT_FALSE(special.IsGroupParamIdSelf(guests.unitParams.at(0)));
}

} // namespace Game::Data
