/*
 * Tests how skins are found in chests, worn by groups and given as rewards. Tests act on the
 * SkinsController of a resort that has the game's own content and a save folder of its own.
 * Unlocking a skin changes what chests can still give and with what chance, so the order of steps
 * within a test matters. A restart saves, ends the resort and builds another on the same folder,
 * which shows what a selection outlives.
 */
#include "Game/Controller/Skins/SkinsController.h"

#include "Core/Rewards/RewardController.h"
#include "Core/Rewards/RewardsController.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Quests/QuestsInfo.h"
#include "Game/Data/Skins/SkinRewardInfo.h"
#include "tests/Assets/Scripts/Game/Controller/Resort.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Game;
using Controller::SkinsController;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Skins : public testing::Test {
protected:
    static auto Ids(const SkinsController::Skins& skins) {
        std::vector<std::string> ids;
        for (const auto& skin : skins)
            ids.push_back(skin->Id());
        return ids;
    }
    SkinsController& Wardrobe() const { return resort->Get<SkinsController>(); }
    SkinsController::Skin Named(std::string_view id) const {
        // The result is used unchecked, so the id has to be one that the content knows.
        return *std::ranges::find(Wardrobe().Info().All(), id, [](const auto& skin) { return skin->Id(); });
    }
    std::string WornBy(std::string_view group) const {
        const auto skin = Wardrobe().TryGetGroupSkin(*Data::UnitsGroups::TryGet(group));
        return skin ? skin->Id() : "";
    }
    // The old resort is ended before the new one is built, so the two never share the save folder.
    // Assigning the new one directly would build it while the old one still lived. References and
    // skins taken before this belong to the old resort.
    void Restart() {
        resort->Save();
        resort.reset();
        resort = std::make_unique<Resort>(Options());
    }
    // With a fixed seed the random draws are the same in every run.
    Engine::ProgramOptions Options() const { return {.saveFolder = player.Path(), .seed = 3}; }

    // Stands before the resort, whose initializer already reads this folder's path, and is
    // destroyed after it.
    ContentFolder player;
    std::unique_ptr<Resort> resort = std::make_unique<Resort>(Options());
};

} // namespace

TEST_F(Skins, EveryChestHoldsSomethingNewUntilAllAreFound) {
    const auto chest = std::dynamic_pointer_cast<Data::SkinChestInfo>(resort->Get<Data::ChestsInfo>().All().at(0));
    // The number of skins that chests can give. Each draw has to be one that isn't unlocked yet,
    // or TryUnlockSkin would fail before the end.
    constexpr size_t InChests = 20;
    for (size_t i = 0; i < InChests; i++) {
        const auto skin = Wardrobe().TryGetRandomReward(chest->Rewards());
        ASSERT_TRUE(skin);
        EXPECT_TRUE(Wardrobe().TryUnlockSkin(skin));
    }
    // True even if skins of an earned rarity are still locked, as the loop below allows.
    EXPECT_TRUE(Wardrobe().CheckIsUnLockedAllSkins());
    EXPECT_FALSE(Wardrobe().TryGetRandomReward(chest->Rewards()));
    for (const auto& skin : Wardrobe().GetLockedSkins())
        EXPECT_TRUE(skin->rarityId->IsEarned()) << skin->Id() << " must be earned";
}

// The festival comes once, and some miss it.
TEST_F(Skins, WhatIsEarnedCanBeEarnedInAPlaceThatStays) {
    // Collects the skins that quests give, nested rewards included, but only from quests whose
    // location is listed.
    std::set<std::string> given;
    for (const auto& quest : resort->Get<Data::QuestsInfo>().Quests())
        for (const auto& reward : Core::Enumerate(quest->RewardInfo()))
            if (const auto* const skin = dynamic_cast<const Data::SkinRewardInfo*>(reward.get());
                skin && resort->Get<Data::LocationsInfo>().TryGet(quest->LocationId())->isListed)
                given.insert(skin->SkinId());
    // Skins that needn't be earned pass in any case. The others must be among those collected.
    for (const auto& skin : Wardrobe().Info().All())
        EXPECT_TRUE(!skin->rarityId->IsEarned() || given.contains(skin->Id())) << skin->Id();
}

TEST_F(Skins, AChestWithoutItsRarityLooksNextDoor) {
    // A chest with a single entry, so every draw asks for Royal.
    std::vector<Data::ChestRewardInfo> royal(1);
    Engine::Loader loader(Engine::Form::Authored);
    Engine::LoadValue(royal[0], Engine::Json::Parse(R"({"rarity": "Royal", "probability": 1})"), loader);
    const Data::RarityId* const rarity = Data::RarityIds::TryGet("Royal");
    EXPECT_THAT(Wardrobe().GetUnlockedSkins({rarity}), IsEmpty());
    for (const auto& skin : Wardrobe().GetLockedSkins({rarity}))
        Wardrobe().TryUnlockSkin(skin);
    EXPECT_FALSE(Wardrobe().CheckIsExistLockedSkinsByRarity(rarity));
    EXPECT_EQ(Wardrobe().GetUnlockedSkins({rarity}), Wardrobe().GetRaritySkins({rarity}));
    // No Royal skin is left, so the draw falls back to another rarity instead of giving nothing.
    EXPECT_EQ(Wardrobe().TryGetRandomReward(royal)->rarityId->Name(), "Fine");
    const auto& all = Data::RarityIds::All();
    // From the first rarity the step goes to the second one, and from null it leads nowhere.
    EXPECT_EQ(SkinsController::GetSkinNewRarity(all.front()), all[1]);
    EXPECT_FALSE(SkinsController::GetSkinNewRarity(nullptr));
}

TEST_F(Skins, AChestTellsTheChancesThatItHasNow) {
    const auto chest = std::dynamic_pointer_cast<Data::SkinChestInfo>(resort->Get<Data::ChestsInfo>().All().at(0));
    // Asks for the chances anew on each call, so each list shows the state after the latest
    // unlocking.
    const auto chances = [&] {
        std::vector<std::string> texts;
        for (const auto& [rarity, chance] : chest->GetRewardsDescription(
                 [&](const Data::RarityId& rarity) { return Wardrobe().GetChance(&rarity, chest->Rewards()); }))
            texts.push_back(rarity + " " + chance);
        return texts;
    };
    const auto find = [&](const char* rarity) {
        for (const auto& skin : Wardrobe().GetLockedSkins({Data::RarityIds::TryGet(rarity)}))
            Wardrobe().TryUnlockSkin(skin);
    };
    EXPECT_THAT(chances(), ElementsAre("Common 60%", "Fine 30%", "Royal 10%"));
    find("Common");
    // The 60% of Common pass to Fine, which makes 30 + 60 = 90, and Royal keeps its 10.
    EXPECT_THAT(chances(), ElementsAre("Common 0%", "Fine 90%", "Royal 10%"));
    find("Royal");
    // Royal's 10% go to Fine as well. That makes 100, which is shown in words.
    EXPECT_THAT(chances(), ElementsAre("Common 0%", "Fine For sure", "Royal 0%"));
}

TEST_F(Skins, AGroupWearsOneAtATimeAndKeepsItOn) {
    std::vector<std::string> story;
    const auto tell = [&](const char* what) {
        return [&story, what](const SkinsController::Skin& skin) { story.push_back(what + skin->Id()); };
    };
    Wardrobe().OnSelectedSkin.AddListener(&Wardrobe(), tell("on "));
    Wardrobe().OnDeselectedSkin.AddListener(&Wardrobe(), tell("off "));
    EXPECT_EQ(WornBy("Guards"), "Helmet");
    Wardrobe().TryUnlockSkin(Named("Crown"));
    // Unlocking alone changes nothing. The group goes on wearing its old skin until another one is
    // selected.
    EXPECT_EQ(WornBy("Guards"), "Helmet");
    Wardrobe().SelectedSkin(Named("Crown"));
    EXPECT_THAT(story, ElementsAre("off Helmet", "on Crown"));
    Restart();
    EXPECT_EQ(WornBy("Guards"), "Crown");
    EXPECT_EQ(WornBy("Chefs"), "Toque");
}

TEST_F(Skins, ComeAsRewardsToo) {
    const auto& rewards = (*resort)["City"].Get<Core::RewardsController>();
    const auto give = [&](const char* id) {
        const auto reward = rewards.Resolve(std::make_shared<Data::SkinRewardInfo>(id));
        // Read before the delivery, because a skin that is found already has an empty title, as
        // the second call shows.
        const std::string title = reward->Info().GetTitle();
        reward->Deliver();
        return title;
    };
    EXPECT_EQ(give("TopHat"), "Second-Helping Hat");
    EXPECT_TRUE(Wardrobe().IsUnlockedSkins(*Named("TopHat")));
    EXPECT_EQ(give("TopHat"), "") << "that one is found";
    EXPECT_EQ(give(Data::SkinRewardInfo::Any), "Knitted Mail") << "the first one that is missing";
}
