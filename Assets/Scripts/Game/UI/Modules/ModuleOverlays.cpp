/*
 * Goes through the location once at the start and then relies on events: each interactable
 * construction site gets a listener that makes an overlay when told true, and researches already
 * running go through the same ShowResearch as those that start later.
 */
#include "Game/UI/Modules/ModuleOverlays.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Data/Research/ModuleResearchInfo.h"
#include "Game/UI/Modules/ConstructionOverlay.h"
#include "Game/UI/Research/ResearchOverlay.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/ConstructableModule.h"

namespace Game::UI {

void ModuleOverlays::OnStart() {
    for (View::ConstructableModule* const site : locationView->GetInteractableModules<View::ConstructableModule>()) {
        // The listener outlives the loop, so it keeps its own copy of the site pointer. False
        // makes nothing and takes nothing away here.
        const auto show = [this, site](bool isUnderConstruction) {
            if (isUnderConstruction)
                constructionOverlayPrefab.Make(Object()).Get<ConstructionOverlay>()->Follow(*site);
        };
        site->OnAllowStartActionChanged.AddListener(this, show, site->AllowStartAction());
    }
    for (const auto& info : research->Info().GetGroup(locationView->Location().Id(), researchGroup))
        if (research->IsResearching(info->ResearchId()))
            ShowResearch(info.get());
    // Unlike the researches above, those that come through the event are not filtered by
    // researchGroup.
    research->OnResearchStart.AddListener(this, &ModuleOverlays::ShowResearch);
}

void ModuleOverlays::ShowResearch(const Data::IResearchInfo* info) {
    const auto* const area = dynamic_cast<const Data::ModuleResearchInfo*>(info);
    // Null for another kind of research, or when the location view finds no such module; either
    // way no overlay is made.
    View::ModuleView* const place = area ? locationView->TryGet(area->ModuleDescriptor()) : nullptr;
    if (place)
        researchOverlayPrefab.Make(Object()).Get<ResearchOverlay>()->Follow(*place, *area);
}

void ModuleOverlays::Describe(Engine::Description<ModuleOverlays>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleOverlays::constructionOverlayPrefab, &ModuleOverlays::researchOverlayPrefab,
               &ModuleOverlays::researchGroup>();
    d.Injected(&ModuleOverlays::locationView, &ModuleOverlays::research);
}

} // namespace Game::UI
