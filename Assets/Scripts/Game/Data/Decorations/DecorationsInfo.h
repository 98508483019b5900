// What the player can decorate in each location, and with what.
#pragma once

#include "Game/Data/Decorations/DecorationIds.h"
#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

struct DecorationGroupInfo {
    LocationId* locationId = nullptr;
    DecorationGroup* group = nullptr;
    ModuleId* improvableModuleId = nullptr; // its levels unlock the decorations; without it there is nothing to choose
    ModuleId* decorableModuleId = nullptr;  // shows the chosen one
    std::vector<DecorationCollection*> collection;

    static void Describe(Engine::Description<DecorationGroupInfo>& d);
};

class DecorationsInfo final : public Engine::Asset {
public:
    std::vector<DecorationGroupInfo> decorationGroups;
    DecorationGroup* pressedGroupDefault = nullptr; // the one that is shown first
    DecorationInfo defaultCardInfo;                 // stands for no decoration

    // In all groups. A collection that two of them offer counts twice.
    int GetDecorationCount() const;
    // In the order of the file; empty when nothing can be decorated there.
    std::vector<DecorationGroupInfo> TryGet(const LocationId* locationId) const;

    static void Describe(Engine::Description<DecorationsInfo>& d);
};

} // namespace Game::Data
