#include "Game/UI/Research/ResearchModal.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/Ids.h"
#include "Game/UI/Modules/StaffLimitWarning.h"
#include "Game/UI/Research/ResearchAreaModal.h"
#include "Game/UI/Research/ResearchCard.h"
#include "Game/UI/Research/TalentsResearchModal.h"
#include "engine/canvas/Selectable.h"
#include "engine/runtime/Scope.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

namespace Game::UI {

using Korvane::Helpers::Show;

void ResearchModal::OnStart() {
    for (const Data::ResearchGroupInfo& group : research->Info().GroupsInfo())
        if (!research->Info().GetGroup(location->Id(), group.researchGroup).empty()) {
            auto* const card = researchCard.Make(*cardParent, container).Get<ResearchCard>();
            card->Follow(group);
            cards.Set(group.researchGroup, card);
        }
    limitStaffWarning->SetLable(unitId->ToLocalizationId());
    modals->ListenShow<ResearchAreaModal>({this, [this](auto* modal, auto*) { OnGroupShown(modal); }});
    modals->ListenShow<TalentsResearchModal>({this, [this](auto* modal, auto*) { OnGroupShown(modal); }});
    units->OnUnitAdded.AddListener(this, &ResearchModal::UpdateCards);
    units->OnUnitRemoved.AddListener(this, &ResearchModal::UpdateCards);
    research->OnResearchEnd.AddListener(this, &ResearchModal::UpdateCards);
    UpdateCards();
}

// Whoever opened it may have changed the cards meanwhile.
void ResearchModal::OnGroupShown(Core::CanvasModal* groupModal) {
    groupModal->OnHidden.AddListener(this, &ResearchModal::UpdateCards);
}

void ResearchModal::UpdateCards() {
    const bool isAnybodyThere = !units->Get(unitId).empty(), isWorking = research->IsAnyResearching();
    Show(&limitStaffWarning->Object(), !isAnybodyThere);
    Show(researchWorkBadge, isWorking);
    for (const auto& [group, card] : cards) {
        card->UpdateInteract(isAnybodyThere && (!isWorking || research->IsAnyResearching(group)));
        card->ShowNobody(!isAnybodyThere);
    }
}

void ResearchModal::Describe(Engine::Description<ResearchModal>& d) {
    d.Bases<Component>();
    d.Authored<&ResearchModal::researchCard, &ResearchModal::cardParent, &ResearchModal::researchWorkBadge,
               &ResearchModal::unitId, &ResearchModal::limitStaffWarning, &ResearchModal::closeButton>();
    d.Injected(&ResearchModal::container, &ResearchModal::modals, &ResearchModal::location, &ResearchModal::research,
               &ResearchModal::units);
}

} // namespace Game::UI
