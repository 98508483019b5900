#include "Game/UI/Shop/BonusPromo.h"

#include "Game/Controller/Bonuses/BonusesController.h"

#include <algorithm>

namespace Game::UI {

void BonusPromo::OnStart() {
    bonuses->OnActivated.AddListener(this, &BonusPromo::UpdateState);
    UpdateState();
}

void BonusPromo::UpdateState() {
    if (std::ranges::all_of(bonusCategories, [this](const Data::Bonus* bonus) { return bonuses->IsActive(*bonus); }))
        Object().SetActive(false);
}

void BonusPromo::Describe(Engine::Description<BonusPromo>& d) {
    d.Bases<Component>();
    d.Authored<&BonusPromo::bonusCategories>();
    d.Injected(&BonusPromo::bonuses);
}

} // namespace Game::UI
