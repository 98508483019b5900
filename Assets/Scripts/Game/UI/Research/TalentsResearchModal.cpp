/*
 * Makes a node for each authored position whose talent is found in this location's talent group,
 * and routes presses of the nodes through Press back to all of them. The nodes get this window
 * itself and reach the shared parts below the tree through it. HighlightCheapest only changes
 * defaultPressed, which OnStart reads once the nodes exist, so it has to run before OnStart to
 * have an effect.
 */
#include "Game/UI/Research/TalentsResearchModal.h"

#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Research/TalentResearchInfo.h"
#include "Game/UI/Research/TalentDescriptionUI.h"
#include "Game/UI/Research/TalentNodeUI.h"
#include "engine/canvas/Selectable.h"

#include <algorithm>
#include <limits>

namespace Game::UI {

void TalentsResearchModal::OnStart() {
    // Read before the nodes are made, since they get this window and with it the same button.
    // There must be at least two buttons.
    finishPrice = buttons[1]->Money()->Amount();
    for (const TalentPosition& place : positions)
        if (const Data::TalentResearchInfo* const talent = Find(place.talentId)) {
            // A position whose talent isn't found gets no node, so talentNodes can be shorter than
            // positions.
            auto& node = *talentNode.Make(*place.position, container).Get<TalentNodeUI>();
            node.Follow(*talent, *this);
            node.OnPressed.AddListener(this, &TalentsResearchModal::Press);
            talentNodes.push_back(&node);
        }
    // The default may have no node here, for instance if its talent belongs to another group. Then
    // the first node is pressed, and with no nodes nothing is.
    const auto isDefault = [this](const TalentNodeUI* node) { return &node->Talent() == defaultPressed; };
    if (!talentNodes.empty())
        Press(std::ranges::any_of(talentNodes, isDefault) ? defaultPressed : &talentNodes[0]->Talent());
}

void TalentsResearchModal::HighlightCheapest() {
    // Starting at infinity lets the first candidate win at any finite price.
    double least = std::numeric_limits<double>::infinity();
    for (const TalentPosition& place : positions) {
        const Data::TalentResearchInfo* const talent = Find(place.talentId);
        if (!talent || !research->IsOpen(*talent) || research->IsResearched(*talent))
            continue;
        const double price = talent->GetPrice(research->GetLevel(talent->ResearchId()))->Amount();
        // Strictly less, so the earlier position wins a tie: of 50, 30 and 30 the second is taken.
        // If no talent qualifies, the authored default stays.
        if (price < least) {
            least = price;
            defaultPressed = place.talentId;
        }
    }
}

const Data::TalentResearchInfo* TalentsResearchModal::Find(const Data::TalentId* talent) const {
    // The group may hold other kinds of research, which the cast skips. Ids are compared by
    // address, so both sides must refer to the same TalentId object.
    for (const auto& info : research->Info().GetGroup(location->Id(), Data::ResearchGroups::Talents()))
        if (const auto* const found = dynamic_cast<const Data::TalentResearchInfo*>(info.get()))
            if (found->TalentId() == talent)
                return found;
    return nullptr;
}

void TalentsResearchModal::Press(const Data::TalentId* talent) {
    // Nodes that aren't pressed are told as well, as the one pressed before is among them.
    for (TalentNodeUI* const node : talentNodes)
        node->UpdatePressed(talent);
}

void TalentsResearchModal::TalentPosition::Describe(Engine::Description<TalentPosition>& d) {
    d.Authored<&TalentPosition::talentId, &TalentPosition::position>();
}

void TalentsResearchModal::Describe(Engine::Description<TalentsResearchModal>& d) {
    d.Bases<Component>();
    d.Authored<&TalentsResearchModal::talentNode, &TalentsResearchModal::description, &TalentsResearchModal::talentTime,
               &TalentsResearchModal::buttons, &TalentsResearchModal::maxLabel, &TalentsResearchModal::previousLabel,
               &TalentsResearchModal::closeButton, &TalentsResearchModal::topPanel, &TalentsResearchModal::positions,
               &TalentsResearchModal::defaultPressed>();
    d.Injected(&TalentsResearchModal::container, &TalentsResearchModal::location, &TalentsResearchModal::research);
}

} // namespace Game::UI
