#include "Game/UI/Research/ResearchAreaModal.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Data/Research/ModuleResearchInfo.h"
#include "Game/UI/Research/ResearchAreaCard.h"
#include "engine/canvas/Selectable.h"

namespace Game::UI {

void ResearchAreaModal::OnStart() {
    for (const auto& info : research->Info().GetGroup(location->Id(), Data::ResearchGroups::Areas()))
        if (const auto* const area = dynamic_cast<const Data::ModuleResearchInfo*>(info.get())) {
            auto* const card = researchAreaCard.Make(*cardParent).Get<ResearchAreaCard>();
            card->Follow(*area);
            cards.Set(area->ModuleDescriptor(), card);
        }
}

void ResearchAreaModal::Describe(Engine::Description<ResearchAreaModal>& d) {
    d.Bases<Component>();
    d.Authored<&ResearchAreaModal::researchAreaCard, &ResearchAreaModal::cardParent, &ResearchAreaModal::closeButton>();
    d.Injected(&ResearchAreaModal::location, &ResearchAreaModal::research);
}

} // namespace Game::UI
