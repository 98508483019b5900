#include "Game/Data/Decorations/DecorationsInfo.h"

#include "tests/Assets/Scripts/Game/Data/GameData.h"

#include <gtest/gtest.h>

using namespace Game::Data;

TEST(DecorationsInfo, GivesTheGroupsOfALocationWithTheirCollections) {
    ContentFolder content;
    content.Write("Resources/Ids/DecorIds.json", R"({"all": ["Default", "Ducks", "Roses", "Frog"]})");
    content.Write("Resources/Ids/DecorationCollections.json", R"({"all": [
        {"name": "Water", "type": "Good", "icon": "fountain", "decorsInfo": [{"id": "Ducks"}, {"id": "Roses"}]},
        {"name": "Pond", "decorsInfo": [{"id": "Frog"}]}]})");
    content.Write("Resources/Ids/DecorationsGroup.json", R"({"all": [{"name": "Fountain"}, {"name": "Flag"}]})");
    content.Write("Resources/Infos/DecorationsInfo.json", R"({"$type": "Game.Data.DecorationsInfo",
        "pressedGroupDefault": "Flag", "defaultCardInfo": {"id": "Default"}, "decorationGroups": [
        {"locationId": "City", "group": "Fountain", "collection": ["Water", "Pond"]},
        {"locationId": "Harbor", "group": "Fountain", "collection": ["Water"]},
        {"locationId": "City", "group": "Flag", "improvableModuleId": "GuardPost"}]})");
    const GameData data(content);
    const auto info = Engine::Assets::Load<DecorationsInfo>("Infos/DecorationsInfo");

    EXPECT_EQ(info->GetDecorationCount(), 5); // "Water" counts in both
    EXPECT_EQ(info->pressedGroupDefault->ToLocalizationId(), "group_flag");
    const auto city = info->TryGet(LocationIds::TryGet("City"));
    ASSERT_EQ(city.size(), 2u);
    EXPECT_EQ(city[0].collection[0]->LocalizeTypeKey(), "collection_Good");
    EXPECT_EQ(city[0].collection[0]->decorsInfo[1].id->ToLocalizationId(), "decorid_roses");
    EXPECT_EQ(city[1].improvableModuleId, ModuleIds::TryGet("GuardPost"));
    EXPECT_TRUE(info->TryGet(LocationIds::TryGet("Garden")).empty());
}
