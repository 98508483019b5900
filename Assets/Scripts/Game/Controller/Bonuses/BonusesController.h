// The bonuses that are active in a location. The player's bonuses are the same everywhere: whoever gets one gets it for
// all locations, and those that are bought later have it too.
#pragma once

#include "Game/Controller/Bonuses/BonusController.h"
#include "engine/runtime/OrderedMap.h"

namespace Game::Data {
class BonusesSlot;
}

namespace Game::Controller {

class IParamsContainer;

class BonusesController final : public Engine::Trackable {
public:
    BonusesController(Data::BonusesSlot& slot, const IParamsContainer& params, Engine::Scope& scope);

    // Does nothing for a bonus that is active.
    void Activate(Data::Bonus& bonus);
    bool IsActive(const Data::Bonus& bonus) const { return activeBonuses.Contains(&bonus); }
    // The bonus is over, in all locations.
    void RemoveBonus(Data::Bonus& bonus);
    // Forgets them without taking back what they gave.
    void TestClearBonuses();

    std::vector<IBonusController*> ActiveBonuses() const;
    // Those of one kind.
    template <class TBonus>
    std::vector<const TBonus*> Get() const {
        std::vector<const TBonus*> found;
        for (const auto& [bonus, controller] : activeBonuses)
            if (const auto* const ofKind = dynamic_cast<const TBonus*>(bonus))
                found.push_back(ofKind);
        return found;
    }
    // By how many per cent a bonus really raises what it is for. What is added to the income adds up, and so does what
    // is added to farewells: so beside others a bonus raises them by less than its number. What lasts stands beside
    // managers only, what soon ends beside all that is in force now.
    double GetGain(const Data::Bonus& bonus, bool isLasting) const;

    // None for a bonus that nobody serves.
    Engine::Event<IBonusController*> OnActivated;

private:
    double OtherIncome(const Data::Bonus& bonus, bool isLasting) const;
    void CreateController(const Data::BonusDescriptor& descriptor);
    void DisposeController(const Data::BonusDescriptor& descriptor);

    Data::BonusesSlot& slot;
    const IParamsContainer& params;
    Engine::Scope& scope;
    Engine::OrderedMap<const Data::Bonus*, std::shared_ptr<IBonusController>> activeBonuses;
    BonusStartInfo startInfo;
};

} // namespace Game::Controller
