// The toast for units of a group that come or go: "+50".
#pragma once

#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Messages/GameMessage.h"

namespace Game::Data {

class UnitIncomeMessage final : public IncomeMessage {
public:
    UnitsGroup* group = nullptr;

    static void Describe(Engine::Description<UnitIncomeMessage>& d);
};

} // namespace Game::Data
