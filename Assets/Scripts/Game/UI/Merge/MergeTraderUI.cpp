#include "Game/UI/Merge/MergeTraderUI.h"

#include "Core/Modals/ModalsController.h"
#include "Core/Trade/TradeButton.h"
#include "Game/Data/Merge/MergeInfo.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/UI/Merge/MergableCell.h"
#include "Game/UI/Merge/MergeModal.h"
#include "Game/UI/Merge/MergeReceiptModal.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

namespace Game::UI {

using Korvane::Helpers::Show;

void MergeTraderUI::OnStart() {
    mergeModal = Object().GetInParents<MergeModal>();
    sellButton->OnTraded.AddListener(this, [this](const Core::Money&, bool success) {
        if (success)
            Sell();
    });
    receiptButton->OnClick.AddListener(this, &MergeTraderUI::ShowReceipt);
    mergeModal->SelectedCell().Watch(this, &MergeTraderUI::Select);
}

void MergeTraderUI::Select(MergableCell* cell) {
    Show(selectedUI, cell != nullptr);
    Show(nonSelectedUI, !cell);
    if (!cell)
        return;
    const Controller::MergableController& item = *cell->Item();
    icon->SetName(item.Kind().Get(item.State().Level()));
    sellButton->SetInteractable(item.IsFree());
    sellButton->SetMoney(
        std::make_shared<Data::MoneyParam>(Data::ParamIds::MoneySoft(), mergeInfo->GetCost(item.State().Level())));
}

void MergeTraderUI::Sell() {
    if (MergableCell* const cell = mergeModal->SelectedCell())
        mergeModal->Remove(*cell);
}

void MergeTraderUI::ShowReceipt() {
    if (MergableCell* const cell = mergeModal->SelectedCell())
        modals->Show<MergeReceiptModal>(Data::Mergable{&cell->Item()->Kind(), cell->Item()->State().Level()});
}

void MergeTraderUI::Describe(Engine::Description<MergeTraderUI>& d) {
    d.Bases<Component>();
    d.Authored<&MergeTraderUI::selectedUI, &MergeTraderUI::nonSelectedUI, &MergeTraderUI::icon,
               &MergeTraderUI::sellButton, &MergeTraderUI::receiptButton>();
    d.Injected(&MergeTraderUI::mergeInfo, &MergeTraderUI::modals);
}

} // namespace Game::UI
