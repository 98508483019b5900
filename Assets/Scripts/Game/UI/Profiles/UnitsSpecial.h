// The legends of the location: a card for each kind, those that the player has met first.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

#include <map>
#include <memory>
#include <vector>

namespace Game::Controller {
class LocationController;
class UnitController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class UnitId;
class UnitInfo;
class UnitsGroup;
class UnitsSlot;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class UnitsSpecial final : public Engine::Component {
public:
    // Somebody has been met.
    void UpdateUI(Controller::UnitController* unit);
    // Puts the card of a kind that has been met behind the others that have.
    void UpdateCard(const Data::UnitId* unitId);
    void UpdateCount();

    // "specialGroup": whose kinds count; "specialUnitCard": the template of a card; "specialUnitsPlace": where they
    // stand; "countLabel": how many have been met, and how many there are; may be left out.
    static void Describe(Engine::Description<UnitsSpecial>& d);

protected:
    void OnStart() override;

private:
    Data::UnitsGroup* specialGroup = nullptr;
    Engine::Ref<Korvane::Localization::LocalizeText> countLabel;
    Engine::Template specialUnitCard;
    Engine::Ref<Engine::SceneObject> specialUnitsPlace;
    // Injected.
    Controller::UnitsController* units = nullptr;
    const Data::UnitsSlot* unitsSlot = nullptr;
    const Controller::LocationController* location = nullptr;
    Engine::Scope* container = nullptr;

    std::vector<std::shared_ptr<Data::UnitInfo>> specialUnits;
    std::map<const Data::UnitId*, Engine::SceneObject*> cards;
    int nextPresentedIndex = 0;
};

} // namespace Game::UI
