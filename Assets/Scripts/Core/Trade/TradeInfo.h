// What money there is in the game and what a new player has of it.
#pragma once

#include "engine/runtime/Asset.h"

namespace Core {

class IMoney;
class ITrader;

class TradeInfo : public Engine::Asset {
public:
    std::vector<std::shared_ptr<ITrader>> customTraders;
    // Both are given once. A reset for another player takes back only the second.
    std::vector<std::shared_ptr<IMoney>> initialAppMoney, initialUserMoney;

    static void Describe(Engine::Description<TradeInfo>& d);
};

} // namespace Core
