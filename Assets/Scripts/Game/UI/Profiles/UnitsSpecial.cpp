/*
 * Makes a card for each special kind of the location and moves the cards of met kinds to the
 * front. OnStart builds the cards before it listens, so that UpdateUI can find them by unit id
 * when somebody is met. The cards and the count label are updated separately.
 */
#include "Game/UI/Profiles/UnitsSpecial.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "Game/Data/Units/UnitsSlot.h"
#include "engine/runtime/Scope.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void UnitsSpecial::OnStart() {
    specialUnits = units->Info().Get(&location->Id(), *specialGroup);
    for (const auto& info : specialUnits) {
        // A scope of its own for each card, so that the card is injected with this info.
        Engine::Scope card(container);
        card.Instance(info);
        if (cards.try_emplace(info->unit, &specialUnitCard.Make(*specialUnitsPlace, &card)).second)
            UpdateCard(info->unit);
    }
    UpdateCount();
    units->OnUnitPresented.AddListener(this, &UnitsSpecial::UpdateUI);
}

void UnitsSpecial::UpdateUI(Controller::UnitController* unit) {
    UpdateCount();
    UpdateCard(unit->Info().unit);
}

void UnitsSpecial::UpdateCard(const Data::UnitId* unitId) {
    // Ids outside the group have no card and are passed over. With A, B and C, meeting B gives B,
    // A, C; meeting C then gives B, C, A, as the index goes from 0 to 1.
    if (const auto card = cards.find(unitId); card != cards.end() && unitsSlot->IsPresented(*unitId))
        card->second->SetSiblingIndex(nextPresentedIndex++);
}

void UnitsSpecial::UpdateCount() {
    if (countLabel)
        countLabel->SetArguments({units->GetCountPresented(specialGroup), int(specialUnits.size())});
}

void UnitsSpecial::Describe(Engine::Description<UnitsSpecial>& d) {
    d.Bases<Component>();
    d.Authored<&UnitsSpecial::specialGroup, &UnitsSpecial::countLabel, &UnitsSpecial::specialUnitCard,
               &UnitsSpecial::specialUnitsPlace>();
    d.Injected(&UnitsSpecial::units, &UnitsSpecial::unitsSlot, &UnitsSpecial::location, &UnitsSpecial::container);
}

} // namespace Game::UI
