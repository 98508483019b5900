#include "Game/UI/Research/TalentsConnexion.h"

#include "Game/Controller/Research/ResearchController.h"
#include "engine/canvas/Graphic.h"

namespace Game::UI {

void TalentsConnexion::OnStart() {
    research->OnResearchEnd.AddListener(this, &TalentsConnexion::UpdateColors);
    UpdateColors();
}

void TalentsConnexion::UpdateColors() {
    for (const TalentConnexion& each : connexions)
        if (research->IsResearched(each.talentId->Name()))
            for (const auto& line : each.connexions)
                line->SetColor(researchedColor);
}

void TalentsConnexion::TalentConnexion::Describe(Engine::Description<TalentConnexion>& d) {
    d.Authored<&TalentConnexion::talentId, &TalentConnexion::connexions>();
}

void TalentsConnexion::Describe(Engine::Description<TalentsConnexion>& d) {
    d.Bases<Component>();
    d.Authored<&TalentsConnexion::connexions, &TalentsConnexion::researchedColor>();
    d.Injected(&TalentsConnexion::research);
}

} // namespace Game::UI
