// The outfits that the player has found, and which of them are worn.
#pragma once

#include "packages/helpers/Reactive/ReactiveBase.h"
#include "packages/helpers/Reactive/ReactiveDictionary.h"
#include "packages/persistence/Slot.h"

namespace Game::Data {

class SkinData final : public Korvane::Helpers::ReactiveBase<SkinData> {
public:
    explicit SkinData(bool selected = false) : selected(selected) {}

    bool IsSelected() const { return selected; }
    void SetSelected(bool select) {
        selected = select;
        OnChanged(*this);
    }

    static void Describe(Engine::Description<SkinData>& d);

private:
    bool selected;
};

class SkinsSlot final : public Korvane::Persistence::Slot {
public:
    using Skins = Korvane::Helpers::ReactiveDictionary<std::string, SkinData>;

    // By the names of the skins.
    const Skins& OwnedSkins() const { return ownedSkins; }
    // False, and nothing changes, when it is owned already.
    bool TryOwn(const std::string& skinId, bool selected);

    static void Describe(Engine::Description<SkinsSlot>& d);

private:
    Skins ownedSkins;
};

} // namespace Game::Data
