#include "Game/Data/Skins/SkinsSlot.h"

namespace Game::Data {

bool SkinsSlot::TryOwn(const std::string& skinId, bool selected) {
    if (ownedSkins.Contains(skinId))
        return false;
    ownedSkins.Add(skinId, Engine::Make<SkinData>(selected));
    return true;
}

void SkinData::Describe(Engine::Description<SkinData>& d) {
    d.Saved("selected", &SkinData::selected);
}

void SkinsSlot::Describe(Engine::Description<SkinsSlot>& d) {
    d.Bases<Slot>();
    d.Saved("OwnedSkins", &SkinsSlot::ownedSkins);
}

} // namespace Game::Data
