#include "Game/UI/Battles/IsolatorOverlay.h"

#include "Core/UI/Layout/WorldAnchor.h"
#include "Game/Controller/Care/IsolatorController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Text.h"

namespace Game::UI {

void IsolatorOverlay::OnStart() {
    const auto& modules = locationView->Get(isolatorModule);
    if (modules.empty())
        return;
    isolatorUI = &overlayPrefab.Make(Object());
    if (auto* const anchor = isolatorUI->Get<Core::WorldAnchor>())
        anchor->SetAnchor(&modules.front()->Object());
    countLabel = isolatorUI->GetInChildren<Engine::Text>(true);
    if (!countLabel)
        return;
    isolator->OnUnitIsolated.AddListener(this, &IsolatorOverlay::UpdateCount);
    units->OnUnitRemoved.AddListener(this, &IsolatorOverlay::UpdateCount); // the doctor fetches some from there
    UpdateCount();
}

void IsolatorOverlay::UpdateCount() {
    const size_t count = isolator->IsolatedUnits().size();
    isolatorUI->SetActive(count > 0);
    countLabel->SetText(std::to_string(count));
}

void IsolatorOverlay::Describe(Engine::Description<IsolatorOverlay>& d) {
    d.Bases<Component>();
    d.Authored<&IsolatorOverlay::isolatorModule, &IsolatorOverlay::overlayPrefab>();
    d.Injected(&IsolatorOverlay::locationView, &IsolatorOverlay::isolator, &IsolatorOverlay::units);
}

} // namespace Game::UI
