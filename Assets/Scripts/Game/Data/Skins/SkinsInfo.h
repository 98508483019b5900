// All outfits that units can wear, the one of another.
#pragma once

#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Skins/SkinIds.h"
#include "engine/scene/Template.h"

#include <map>

namespace Game::Data {

class SkinInfo final {
public:
    SkinId* id = nullptr;
    Engine::Template icon; // a bust that wears it
    UnitsGroup* group = nullptr;
    RarityId* rarityId = nullptr;
    std::map<std::string, std::string> slots; // of the units' model: hat, tunic ...

    const std::string& Id() const { return id->Name(); }
    std::string GetTitle() const;
    std::string GetDescription() const;

    static void Describe(Engine::Description<SkinInfo>& d);
};

class SkinsInfo final : public Engine::Asset {
public:
    const std::vector<std::shared_ptr<SkinInfo>>& All() const { return skinsInfos; }
    // What everybody has from the start.
    const std::vector<SkinId*>& InitialSkins() const { return initialSkins; }

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<SkinsInfo>& d);

private:
    std::vector<std::shared_ptr<SkinInfo>> skinsInfos;
    std::vector<SkinId*> initialSkins;
};

} // namespace Game::Data
