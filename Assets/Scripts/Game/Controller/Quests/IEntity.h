// A number of the game that a quest follows.
#pragma once

#include "Core/CoupleFactory.h"
#include "Game/Data/Quests/ParamGoalInfo.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Game::Controller {

class ResearchController;

class IEntity : public Engine::Trackable, public Korvane::Helpers::IReadOnlyReactive<double> {
public:
    virtual ~IEntity() = default;

    // Where a quest begins that counts only what is new.
    virtual double InitialValue() const { return value; }
    // Whether there is enough of it for the goal, so that the quest can be offered.
    virtual bool Any() const { return true; }
    // Whether the player can only wait for it at the moment.
    Korvane::Helpers::IReadOnlyReactive<bool>& IsLeftToTime() { return isLeftToTime; }
    // The player has cleared something away that was counted: told by how much the value is about to fall.
    Engine::Event<double> OnCleared;
    // For the quest's text: what is counted, the goal, the goal's own number, and the value now.
    std::vector<std::string> LocalizationArguments() const;

protected:
    explicit IEntity(Data::ParamGoalInfo& goal) : goal(goal) {}

    virtual std::string Subject() const = 0;
    void Set(double next);
    // One thing is researched after the other, and nothing can be begun before that one is done.
    void WaitFor(ResearchController& research);
    const Data::ParamGoalInfo& Goal() const { return goal; }

    Korvane::Helpers::ReactiveValue<bool> isLeftToTime;

private:
    const Data::ParamGoalInfo& goal;
};

using EntityFactory = Core::CoupleFactory<Data::IEntityInfo, IEntity>;

} // namespace Game::Controller
