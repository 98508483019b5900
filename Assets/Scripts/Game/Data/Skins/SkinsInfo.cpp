#include "Game/Data/Skins/SkinsInfo.h"

#include "Game/Data/Check/Rules.h"
#include "Game/Data/Skins/SkinChestInfo.h"
#include "engine/scene/ModelLibrary.h"
#include "packages/localization/Localizator.h"

#include <algorithm>

namespace Game::Data {

std::string SkinInfo::GetTitle() const {
    return Korvane::Localization::Localizator::Get(id->ToLocalizationId());
}

std::string SkinInfo::GetDescription() const {
    return Korvane::Localization::Localizator::Get(id->ToLocalizationDescriptionId());
}

// Whoever wears it is a guest in the end.
static void CheckWearable(const SkinInfo& skin, Engine::Complaints& complaints) {
    try {
        Engine::ModelLibrary::Current().Build(
            Engine::ModelNode::Using("guest", {skin.slots.begin(), skin.slots.end()}));
    } catch (const std::exception& mistake) {
        complaints.Add("{0} can't be worn: {1}", *skin.id, mistake.what());
    }
}

void SkinsInfo::Check(Engine::Complaints& complaints) const {
    for (const auto& skin : skinsInfos) {
        CheckWearable(*skin, complaints);
        CheckText(complaints, skin->id->ToLocalizationId(), skin->id->ToString());
        CheckText(complaints, skin->id->ToLocalizationDescriptionId(), skin->id->ToString());
        CheckText(complaints, skin->rarityId->ToLocalizationId(), skin->rarityId->ToString());
    }
    for (const auto& chest : Info<ChestsInfo>().All())
        for (const auto& reward : chest->rewardsInfo)
            if (const auto* const drawn = dynamic_cast<const ChestRewardInfo*>(reward.get()))
                if (std::ranges::none_of(skinsInfos,
                                         [&](const auto& skin) { return skin->rarityId == drawn->Rarity(); }))
                    complaints.Add("{0}: no skin is {1}", *chest->id, *drawn->Rarity());
}

void RarityId::Describe(Engine::Description<RarityId>& d) {
    Entry::Describe(d);
    d.Authored<&RarityId::color, &RarityId::isEarned>();
}

void SkinInfo::Describe(Engine::Description<SkinInfo>& d) {
    d.Authored<&SkinInfo::id, &SkinInfo::icon, &SkinInfo::group, &SkinInfo::rarityId, &SkinInfo::slots>();
}

void SkinsInfo::Describe(Engine::Description<SkinsInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&SkinsInfo::skinsInfos, &SkinsInfo::initialSkins>();
}

} // namespace Game::Data
