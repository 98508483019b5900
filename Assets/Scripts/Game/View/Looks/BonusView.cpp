#include "Game/View/Looks/BonusView.h"

#include "Game/Controller/Bonuses/BonusesController.h"
#include "engine/scene/SceneObject.h"
#include "packages/helpers/Events/ExtensionsEngineEvent.h"

namespace Game::View {

void BonusView::OnStart() {
    Object().SetActive(false);
    Korvane::Helpers::AddListener(bonuses->OnActivated, this, &BonusView::Show, bonuses->ActiveBonuses());
}

void BonusView::Show(Controller::IBonusController* controller) {
    if (controller && &controller->Info() == bonus)
        Object().SetActive(true);
}

void BonusView::Describe(Engine::Description<BonusView>& d) {
    d.Bases<Component>();
    d.Authored<&BonusView::bonus>();
    d.Injected(&BonusView::bonuses);
}

} // namespace Game::View
