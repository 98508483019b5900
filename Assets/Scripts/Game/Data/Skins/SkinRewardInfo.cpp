#include "Game/Data/Skins/SkinRewardInfo.h"

#include "Game/Data/Skins/SkinsInfo.h"
#include "Game/Data/Skins/SkinsSlot.h"

#include <algorithm>

namespace Game::Data {

std::shared_ptr<SkinInfo> SkinRewardInfo::Find() const {
    const auto found = std::ranges::find_if(skins->All(), [this](const auto& skin) {
        return (skinId == Any || skin->Id() == skinId) && !slot->OwnedSkins().Contains(skin->Id());
    });
    return found == skins->All().end() ? nullptr : *found;
}

std::string SkinRewardInfo::GetTitle(std::optional<Engine::Color>) const {
    const auto skin = Find();
    return skin ? skin->GetTitle() : "";
}

std::string SkinRewardInfo::GetDescription() const {
    const auto skin = Find();
    return skin ? skin->GetDescription() : "";
}

void SkinRewardInfo::Describe(Engine::Description<SkinRewardInfo>& d) {
    d.Bases<IRewardInfo>();
    d.Authored<&SkinRewardInfo::skinId>();
    d.Injected(&SkinRewardInfo::skins, &SkinRewardInfo::slot);
}

} // namespace Game::Data
