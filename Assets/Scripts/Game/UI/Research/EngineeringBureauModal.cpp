#include "Game/UI/Research/EngineeringBureauModal.h"

#include "Core/Modals/ModalsController.h"
#include "Game/UI/Research/ResearchModal.h"
#include "engine/canvas/Selectable.h"

namespace Game::UI {

void EngineeringBureauModal::OnStart() {
    if (modalsInfo->Find(Engine::Class::Of<ResearchModal>()))
        researchButton->OnClick.AddListener(this, [this] { modals->Show<ResearchModal>(); });
}

void EngineeringBureauModal::Describe(Engine::Description<EngineeringBureauModal>& d) {
    d.Bases<Component>();
    d.Authored<&EngineeringBureauModal::researchButton>();
    d.Injected(&EngineeringBureauModal::modalsInfo, &EngineeringBureauModal::modals);
}

} // namespace Game::UI
