#include "Game/Data/Locations/LocationSlot.h"

#include "tests/Assets/Scripts/Game/Data/GameData.h"

#include <gtest/gtest.h>

namespace Game::Data {

// What players have on their disks: every key that a location's save ever had.
constexpr char Saved[] = R"({"#":0,"modeName":"Show","decorators":{"Bed":"Oak"},"decorBadges":["Oak","Ivy"],)"
                         R"("GarbageCount":3,"items":{"Cloth":2},"servingName":"Stew",)"
                         R"("ModuleUpgradeDurationRemain":{"Bed_1":30.5},"ModuleParams":{"Bed_1":{"Level":2.0}},)"
                         R"("specializedModules":{"Bed_1":"Spa"},"ArchivedQuestCount":4,"ArchivedAhead":[6],)"
                         R"("FulfilledQuests":[7],"ReachedQuestCount":8,"QuestsParamBases":{"2":7.5},)"
                         R"("NextDailies":"0001-01-02T00:00:00","ArchivedDailies":[2,5],"ArchivedChests":["Small"],)"
                         R"("OwedGems":9,"researches":{"Soap":1},"musterBonusName":"Drill","isCoachingComplete":true,)"
                         R"("RecruitsCount":6.0,"Units":{"Guest_1":{"EnterTime":"0001-01-01T00:00:00",)"
                         R"("isRecruits":false}},"IsInitialUnitsGiven":true,"HasQuarrelled":true})";

TEST(LocationSlotTest, KeepsEveryKeyOfASave) {
    const ContentFolder content;
    const GameData data(content);
    const Engine::Json before = Engine::Json::Parse(Saved, "a save");
    LocationSlot slot;
    Engine::FromJson(slot, before);
    const Engine::Json after = Engine::ToJson(slot);
    for (const auto& [key, value] : before.Members())
        EXPECT_EQ(after.Find(key) ? after.Find(key)->Dump() : "nothing", value.Dump()) << key;
    EXPECT_EQ(after.Members().size(), before.Members().size());
}

TEST(LocationSlotTest, IsSavedAfterEachChange) {
    const ContentFolder content;
    content.Write("Resources/Ids/SpecializationIds.json", R"({"all": ["None", "Spa"], "none": "None"})");
    const GameData data(content);
    const ModuleDescriptor bed{ModuleIds::TryGet("Bed"), 1};
    ItemId& stew = *ItemIds::TryGet("Stew");
    const ChestId& chest = *ChestsIds::All().front();
    const std::function<void(LocationSlot&)> changes[] = {
        [](LocationSlot& slot) { slot.TrySaveMode("Show"); },
        [](LocationSlot& slot) { slot.SaveBadge("Oak"); },
        [](LocationSlot& slot) { slot.ClearBadges(); },
        [](LocationSlot& slot) { slot.AddDecorator("Bed", std::make_shared<DecorationsRecord::DecorName>("Oak")); },
        [](LocationSlot& slot) { slot.Decorators()["Bed"]->Set("Ivy"); },
        [](LocationSlot& slot) { slot.garbageCount.Set(1); },
        [&](LocationSlot& slot) { slot.AddItem(stew); },
        [&](LocationSlot& slot) { slot.RemoveItem(stew); },
        [&](LocationSlot& slot) { slot.SetServing(stew); },
        [&](LocationSlot& slot) { slot.moduleParams.GetOrAdd(bed)->GetOrAdd(ParamIds::Level())->Set(2); },
        [&](LocationSlot& slot) { slot.SetSpecialization(bed, *SpecializationIds::TryGet("Spa")); },
        [&](LocationSlot& slot) { slot.SetSpecialization(bed, *SpecializationIds::None()); },
        [](LocationSlot& slot) { slot.ArchiveDailyQuest(2); },
        [](LocationSlot& slot) { slot.ResetDailyQuest(2); },
        [&](LocationSlot& slot) { slot.ArchiveDailyChest(chest); },
        [&](LocationSlot& slot) { slot.ResetDailyChest(chest); },
        [](LocationSlot& slot) { slot.owedGems.Set(1); },
        [](LocationSlot& slot) { slot.SaveResearch("Soap"); },
        [](LocationSlot& slot) { slot.SetCoaching(true); },
        [](LocationSlot& slot) { slot.isInitialUnitsGiven.Set(true); },
        [](LocationSlot& slot) { slot.hasQuarrelled.Set(true); },
    };
    Engine::Class::Register<LocationSlot>();
    LocationSlot slot;
    slot.Reinit();
    for (size_t i = 0; i < std::size(changes); ++i) {
        slot.UnsetDirty(0);
        changes[i](slot);
        EXPECT_TRUE(slot.IsDirty(0)) << "change " << i;
    }
}

} // namespace Game::Data
