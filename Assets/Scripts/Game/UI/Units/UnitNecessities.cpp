#include "Game/UI/Units/UnitNecessities.h"

#include "Game/Controller/Necessities/NecessitiesController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/UI/Units/NecessityUI.h"
#include "Game/View/Units/UnitView.h"

namespace Game::UI {

void UnitNecessities::OnStart() {
    const auto* const found = necessities->UnitNecessities().Find(&unitView->Unit());
    Object().SetActive(found);
    if (!found)
        return;
    for (const auto& [necessity, param] : (*found)->Necessities())
        necessityUI.Make(*necessitiesPlace).Get<NecessityUI>()->Init(*param->Info(), *param);
}

void UnitNecessities::Describe(Engine::Description<UnitNecessities>& d) {
    d.Bases<Component>();
    d.Authored<&UnitNecessities::necessitiesPlace, &UnitNecessities::necessityUI>();
    d.Injected(&UnitNecessities::necessities, &UnitNecessities::unitView);
}

} // namespace Game::UI
