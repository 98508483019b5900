#include "Game/View/Looks/ModuleVacantView.h"

#include "Core/Trade/TradeController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Text.h"
#include "packages/localization/LocalizeText.h"

namespace Game::View {

void ModuleVacantView::OnCreate() {
    const Engine::Vector3 scale = Object().Scale();
    const auto unmirrored = [](float part) { return part < 0 ? -1.f : 1.f; };
    Object().SetLocalScale({unmirrored(scale.x), unmirrored(scale.y), unmirrored(scale.z)});
    Object().SetRotation(Engine::Quaternion::Turn(worldRotation));
}

void ModuleVacantView::OnStart() {
    view = Object().GetInParents<ModuleView>();
    if (!view)
        return;
    Say(moduleNameLabel, view->Module().Info().LocalizationNameId());
    FollowResearch();
    if (const auto price = view->Module().TryGetPrice(); price && trade)
        trade->ListenChanged(price->Currency(), {this, &ModuleVacantView::ShowPrice});
    ShowPrice();
}

// A module that was invented has a name of its own.
void ModuleVacantView::FollowResearch() {
    const Data::IResearchInfo* const info =
        research ? research->TryGetResearchOf(view->Module().Descriptor()) : nullptr;
    if (!info)
        return;
    Say(moduleNameLabel, info->AdditionalLocalizeKey());
    const auto hide = [this, id = info->ResearchId()] {
        for (const auto& object : hiddenObjects)
            if (research->IsResearching(id))
                object->SetActive(false);
    };
    research->OnResearchStart.AddListener(this, hide);
    hide();
}

void ModuleVacantView::Offer(std::shared_ptr<Core::IMoney> price) {
    offered = std::move(price);
    ShowPrice();
}

void ModuleVacantView::ShowPrice() {
    const auto price = offered ? offered : view->Module().TryGetPrice();
    const bool canPay = !price || !trade || trade->CanPay(price);
    for (const auto& label : priceLabels)
        label->SetText(price ? price->Formatted() : "");
    for (const auto& object : affordable)
        object->SetActive(canPay);
    for (const auto& object : tooDear)
        object->SetActive(!canPay);
}

void ModuleVacantView::Describe(Engine::Description<ModuleVacantView>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleVacantView::worldRotation, &ModuleVacantView::moduleNameLabel, &ModuleVacantView::priceLabels,
               &ModuleVacantView::affordable, &ModuleVacantView::tooDear, &ModuleVacantView::hiddenObjects>();
    d.Injected(&ModuleVacantView::trade, false);
    d.Injected(&ModuleVacantView::research, false);
}

} // namespace Game::View
