/*
 * Shows how a unit feels by a colour, and its most urgent need by an icon. OnStart looks up the
 * unit's necessity and connects the authored parts to their sources; a part that is left out gets
 * no subscription.
 */
#include "Game/UI/Units/NecessityOverlay.h"

#include "Game/Controller/Necessities/NecessitiesController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Params/ParamInfo.h"
#include "Game/UI/Units/UnitOverlayElement.h"
#include "Game/View/Units/UnitView.h"
#include "engine/canvas/Icon.h"

#include <algorithm>

namespace Game::UI {

void NecessityOverlay::OnStart() {
    Controller::UnitController& unit = unitView->Unit();
    const auto* const found = necessities->UnitNecessities().Find(&unit);
    if (!found) {
        // Without a necessity nothing would ever update the signs, so they go together with this
        // component.
        for (const auto& sign : {generalUI, specificUI})
            if (sign)
                sign->Object().Destroy();
        Destroy();
        return;
    }
    unitNecessity = found->get();
    if (generalUI) {
        units->OnUnitPersisted.AddListener(this, &NecessityOverlay::UpdateGeneralVisibility);
        // The event reports later changes, so the present state is set by hand.
        UpdateGeneralVisibility(&unit, units->IsPersisted(unit));
    }
    if (generalIndicator)
        unitNecessity->Value().Watch(this, &NecessityOverlay::UpdateGeneralUI);
    if (specificIcon) {
        unitNecessity->OnCritical.AddListener(this, &NecessityOverlay::UpdateSpecificUI);
        UpdateSpecificUI();
    }
}

void NecessityOverlay::UpdateGeneralVisibility(Controller::UnitController* unit, bool isPersisted) {
    // The event tells about other units too; those are ignored.
    if (unitView && unit == &unitView->Unit())
        generalUI->IsVisible().Set(isPersisted);
}

void NecessityOverlay::UpdateGeneralUI(float necessity) {
    // In a range from 0 to 200, a necessity of 50 becomes 0.25 on the gradient. Values outside the
    // range give positions below 0 or above 1.
    generalIndicator->SetColor(generalColors.Evaluate(necessities->Info().range.InverseLerpUnclamped(necessity)));
}

void NecessityOverlay::UpdateSpecificUI() {
    const std::vector<Controller::IParam*> criticals = unitNecessity->Criticals();
    specificUI->IsVisible().Set(!criticals.empty());
    // An empty list has no smallest element, so the search below must not be reached.
    if (criticals.empty())
        return;
    const auto level = [](const Controller::IParam* need) { return need->Value(); };
    // The lowest value is the most urgent: of needs at 12 and 30, the one at 12 is shown. Among
    // equals the first wins.
    const Data::ParamInfo& worst = *(*std::ranges::min_element(criticals, {}, level))->Info();
    const Engine::Color& own = worst.additionalColor;
    specificIcon->SetName(worst.icon);
    // Nearly white colours count as none: 1, 1, 1 adds up to 3 and gives whiteIconColor, while
    // 0.2, 0.6, 0.3 adds up to 1.1 and keeps the need's iconColor.
    specificIcon->SetColor(own.r + own.g + own.b > 2.5f ? whiteIconColor : worst.iconColor);
}

void NecessityOverlay::Describe(Engine::Description<NecessityOverlay>& d) {
    d.Bases<Component>();
    d.Authored<&NecessityOverlay::generalUI, &NecessityOverlay::generalIndicator, &NecessityOverlay::generalColors,
               &NecessityOverlay::specificUI, &NecessityOverlay::specificIcon, &NecessityOverlay::whiteIconColor>();
    d.Injected(&NecessityOverlay::necessities, &NecessityOverlay::units, &NecessityOverlay::unitView);
}

} // namespace Game::UI
