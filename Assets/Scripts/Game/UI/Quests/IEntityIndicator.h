// Leads the player to what a quest is about.
#pragma once

#include "Core/CoupleFactory.h"
#include "Game/Data/Quests/QuestInfoFactory.h"

namespace Game::UI {

class IEntityIndicator {
public:
    virtual ~IEntityIndicator() = default;
    virtual void Show() = 0;
};

// Not all kinds of quests have one.
using IndicatorFactory = Core::CoupleFactory<Data::IEntityInfo, IEntityIndicator>;

} // namespace Game::UI
