// What a location earned while the player was away, waiting to be collected.
#pragma once

#include "Core/Time/Absence.h"
#include "Game/Data/Ids/Ids.h"

namespace Core {
class IMoney;
}

namespace Game::Controller {

struct BankReward {
    using Money = std::vector<std::shared_ptr<Core::IMoney>>;
    // The guests of each kind who left in that time.
    using UnitExits = std::vector<std::pair<Data::UnitId*, int>>;

    Core::Absence absence;
    Money money; // below 0 when the location costs more than it earns
    UnitExits unitExitsCount;

    bool IsAny() const;
    bool operator==(const BankReward&) const = default;
};

} // namespace Game::Controller
