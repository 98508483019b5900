// A brawl between two groups of units: hungry heroes against the guards. It counts who fights and who falls, and ends
// with a winner as soon as one side has nobody left.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/runtime/OrderedMap.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <set>
#include <vector>

namespace Game::Data {
class UnitsGroup;
}

namespace Game::Controller {

class NecessitiesController;
class UnitController;
class UnitsController;

// A fight as those see it who take part.
class IBattleController : public Engine::Trackable {
public:
    virtual bool HasOutcome() const = 0;
    virtual bool IsBattling(const UnitController& unit) const = 0;
    // The unit joins in.
    virtual void AddParticipant(const UnitController& unit) = 0;
    virtual std::vector<UnitController*> EnumerateEnemies(const UnitController& unit) const = 0;
};

class GroupsBattleController final : public IBattleController {
public:
    using Losses = Engine::OrderedMap<const Data::UnitId*, int>;

    // With a challenger the others of her group have nothing to do with it.
    GroupsBattleController(UnitsController& units, const NecessitiesController& necessities,
                           const Data::UnitsGroup& aggressor, const Data::UnitsGroup& defender,
                           const UnitController* challenger = nullptr);
    // Called when everybody knows of it: whom nobody opposes has won.
    void PostBattleStart();

    const Data::UnitsGroup& Aggressor() const { return aggressor.group; }
    const Data::UnitsGroup& Defender() const { return defender.group; }
    // Units that each side has lost, by their kinds.
    const Losses& AggressorsLost() const { return aggressor.lost; }
    const Losses& DefendersLost() const { return defender.lost; }
    // The winner; none as long as they fight.
    Korvane::Helpers::IReadOnlyReactive<const Data::UnitsGroup*>& Outcome() { return outcome; }

    bool HasOutcome() const override { return outcome.Value() != nullptr; }
    bool IsBattling(const UnitController& unit) const override;
    void AddParticipant(const UnitController& unit) override;
    std::vector<UnitController*> EnumerateEnemies(const UnitController& unit) const override;

private:
    struct Side {
        const Data::UnitsGroup& group;
        std::set<const UnitController*> fighters;
        bool hasJoined = false; // somebody did
        Losses lost;
    };

    // Whoever belongs to both sides is an aggressor. None for those who have nothing to do with it.
    Side* SideOf(const UnitController& unit);
    // Those who are there and belong to the location.
    std::vector<UnitController*> UnitsOf(const Side& side) const;
    void SetUnitLost(UnitController* unit);
    bool IsBeaten(const Side& side) const;

    UnitsController& units;
    const NecessitiesController& necessities;
    const UnitController* const challenger; // only compared
    Side aggressor, defender;
    Korvane::Helpers::ReactiveValue<const Data::UnitsGroup*> outcome;
};

} // namespace Game::Controller
