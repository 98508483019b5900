#include "Game/UI/Items/KitchenModal.h"

#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/Data/Items/ItemsRecord.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/StyleInfo.h"
#include "Game/UI/Modules/ModuleUpgradeModal.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Text.h"

namespace Game::UI {

using Data::ParamEffect;

void KitchenModal::OnStart() {
    if (auto* const upgrade = Object().Get<ModuleUpgradeModal>()->SubmoduleUpgradeButton())
        upgrade->OnTraded.AddListener(this, &KitchenModal::UpdateServing);
    saved->OnServingChanged.AddListener(this, &KitchenModal::UpdateServing);
    UpdateServing();
}

void KitchenModal::UpdateServing() {
    if (!currentServingLabel)
        return;
    std::vector<ParamEffect> effects;
    if (const auto serving = items->TryGet(&location->Id(), saved->Serving()))
        for (const ParamEffect& effect : serving->Effects()) {
            const auto* const own = moduleView->State().TryGetParam(effect.param);
            effects.push_back(own ? ParamEffect{effect.param, false, *own + effect.value} : effect);
        }
    currentServingLabel->SetText(
        Data::ParamEffects(effects).Format(*paramsInfo, style->darkPositiveTextColor, style->darkNegativeTextColor));
}

void KitchenModal::Describe(Engine::Description<KitchenModal>& d) {
    d.Bases<Component>();
    d.Authored<&KitchenModal::currentServingLabel>();
    d.Injected(&KitchenModal::style, &KitchenModal::items, &KitchenModal::paramsInfo, &KitchenModal::saved,
               &KitchenModal::location, &KitchenModal::moduleView);
}

} // namespace Game::UI
