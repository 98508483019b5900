#include "Game/UI/Shop/ShopModalOpener.h"

#include "Core/Modals/ModalsController.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Game/UI/Shop/ShopModal.h"
#include "engine/canvas/Selectable.h"

namespace Game::UI {

using Data::StoreCategory;

void ShopModalOpener::OnStart() {
    if (auto* const button = Object().Get<Engine::Button>())
        button->OnClick.AddListener(this, &ShopModalOpener::Show);
}

void ShopModalOpener::Show() {
    ShopModal::Open(*modals, category, sourceName);
}

void ModalOpenerOnTradeFail::OnStart() {
    if (auto* const tradeButton = Object().Get<Core::TradeButton>())
        tradeButton->OnTraded.AddListener(this, &ModalOpenerOnTradeFail::ShowShop);
}

void ModalOpenerOnTradeFail::ShowShop(const Core::Money& price, bool success) {
    if (success)
        return;
    if (const Engine::Template* const window = modalType ? modalsInfo->Find(*modalType) : nullptr) {
        Core::ModalArguments arguments;
        for (const auto& argument : modalArguments)
            arguments.Add(argument.Get());
        modals->Show(*window, *modalType, arguments);
    } else if (price->Currency() == Core::MoneyHard::CurrencyName)
        ShopModal::Open(*modals, StoreCategory::Crystals, sourceName);
}

void ShopModalOpener::Describe(Engine::Description<ShopModalOpener>& d) {
    d.Bases<Component>();
    d.Authored<&ShopModalOpener::sourceName, &ShopModalOpener::category>();
    d.Injected(&ShopModalOpener::modals);
}

void ModalOpenerOnTradeFail::Describe(Engine::Description<ModalOpenerOnTradeFail>& d) {
    d.Bases<Component>();
    d.Authored<&ModalOpenerOnTradeFail::sourceName, &ModalOpenerOnTradeFail::modalType,
               &ModalOpenerOnTradeFail::modalArguments>();
    d.Injected(&ModalOpenerOnTradeFail::modalsInfo, &ModalOpenerOnTradeFail::modals);
}

} // namespace Game::UI
