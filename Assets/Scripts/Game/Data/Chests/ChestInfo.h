// Chests: what opens them and what may lie in them.
#pragma once

#include "Core/Rewards/IRewardInfo.h"
#include "Core/Trade/IMoney.h"
#include "Game/Data/Ids/Ids.h"
#include "engine/scene/Template.h"

namespace Game::Data {

// The base of all kinds of chests.
class BaseChestInfo {
public:
    virtual ~BaseChestInfo() = default;

    ChestId* id = nullptr;
    Engine::Template closed, opened; // what it looks like
    std::shared_ptr<Core::IMoney> price;
    std::vector<std::shared_ptr<Core::IRewardInfo>> rewardsInfo;

    static void Describe(Engine::Description<BaseChestInfo>& d);
};

// The chests that can be bought.
class ChestsInfo final : public Engine::Asset {
public:
    const std::vector<std::shared_ptr<BaseChestInfo>>& All() const { return chestsInfos; }

    static void Describe(Engine::Description<ChestsInfo>& d);

private:
    std::vector<std::shared_ptr<BaseChestInfo>> chestsInfos;
};

} // namespace Game::Data
