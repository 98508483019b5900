// Leads the player to what a quest is about.
#pragma once

#include "Core/CoupleFactory.h"
#include "Game/Data/Quests/QuestInfoFactory.h"

namespace Game::Controller {
class QuestController;
}

namespace Game::UI {

class IEntityIndicator {
public:
    virtual ~IEntityIndicator() = default;
    virtual void Show() = 0;
};

// Not all kinds of quests have one.
using IndicatorFactory = Core::CoupleFactory<Data::IEntityInfo, IEntityIndicator>;
std::shared_ptr<IEntityIndicator> IndicatorOf(const Controller::QuestController& quest, Engine::Scope* container);

} // namespace Game::UI
