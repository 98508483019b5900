// Lets brawls begin: when a group of units is badly off it turns on the guards. After a brawl there is peace for a
// while.
#pragma once

#include "Game/Controller/Battles/GroupsBattleController.h"
#include "engine/runtime/DateTime.h"

namespace Core {
class TimeController;
}
namespace Game::Data {
class UnitsRecord;
}

namespace Game::Controller {

class NecessitiesController;
class UnitGroupsController;

class BattlesController final : public Engine::Trackable {
public:
    BattlesController(NecessitiesController& necessities, UnitsController& units, UnitGroupsController& groups,
                      Core::TimeController& time, Data::UnitsRecord& saved);

    // One for each group at the most.
    std::vector<GroupsBattleController*> NecessityBattles() const;
    // The first one that the unit has a part in; none when it lives in peace.
    IBattleController* TryGet(const UnitController& unit) const;
    // How its needs leave a group: below the critical value it brawls. None while nobody is there who could.
    std::optional<double> MoodOf(const Data::UnitsGroup& group) const;
    // Begins at once. Does nothing for a group without needs, or when it brawls already.
    void StartNecessityBattle(const Data::UnitsGroup& group);
    // The unit alone tries the guards out, for fun and once in the life of a location. Only when there was no brawl for
    // a while, a guard is there to settle it, and the player can see it.
    bool TryQuarrel(const UnitController& unit);
    // Whether he looks at the location. Nobody does without screens.
    Engine::Callback<bool()> isWatched;
    // From now on there is time to eat and sleep before the next one.
    void KeepPeace();
    Engine::Event<IBattleController*> OnBattleStarted, OnBattleFinished;

private:
    void OnNecessity(const Data::UnitsGroup& group);
    bool IsPeace() const;
    bool IsThere(const UnitController& unit) const;
    bool IsAnyThere(const Data::UnitsGroup& group) const;
    void Start(const Data::UnitsGroup& group, const UnitController* challenger);
    void FinishBattle(const Data::UnitsGroup& group);

    NecessitiesController& necessities;
    UnitsController& units;
    UnitGroupsController& groups;
    Core::TimeController& time;
    Data::UnitsRecord& saved;
    std::optional<Engine::DateTime> lastBattleTime; // none since the start of the game
    Engine::OrderedMap<const Data::UnitsGroup*, std::shared_ptr<GroupsBattleController>> battles;
};

} // namespace Game::Controller
