#include "Game/UI/Specializations/SpecializationResetModal.h"

#include "Core/Modals/CanvasModal.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/View/Modules/ModuleSpecializations.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

// A share of the prices of all levels that the module has, with one sum for each kind of money.
static Core::Money Cashback(Controller::ModuleController& module) {
    constexpr float Share = 0.7f;
    using Money = std::shared_ptr<Core::IMoney>;
    std::vector<Money> sums;
    const auto add = [&sums](const Money& price) {
        const auto sum = std::ranges::find(sums, price->Balance(), [](const auto& each) { return each->Balance(); });
        if (sum == sums.end())
            sums.push_back(price);
        else
            (*sum)->SetAmount((*sum)->Amount() + price->Amount());
    };
    for (int level = 1; level <= module.Level(); level++) {
        const Money price = module.TryGetPrice(level);
        if (const auto* const parts = dynamic_cast<const Core::MoneyComplex*>(price.get()))
            std::ranges::for_each(parts->Content(), add);
        else if (price)
            add(price);
    }
    return Core::MoneyComplex(std::move(sums)).Multiply(Share);
}

void SpecializationResetModal::OnStart() {
    const View::ModuleView* const current = specializations->CurrentSpecialization();
    const auto* const id = current ? Data::SpecializationIds::TryGetOf(current->Id()) : nullptr;
    if (!id)
        return;
    titleLabel->SetArgument(0, Korvane::Localization::Localizator::Get(id->ToLocalizationId()));
    levelLabel->SetArgument(0, current->Module().Level().Value());
    cashbackLabel->SetID(Cashback(current->Module())->Formatted());
    icon->SetName(id->colorIcon);
    resetButton->OnClick.AddListener(this, &SpecializationResetModal::Reset);
}

void SpecializationResetModal::Reset() {
    trade->Earn(Cashback(specializations->CurrentSpecialization()->Module()));
    specializations->ModuleView()->Module().specialization.Set(Data::SpecializationIds::None());
    modal->Hide();
}

void SpecializationResetModal::Describe(Engine::Description<SpecializationResetModal>& d) {
    d.Bases<Component>();
    d.Authored<&SpecializationResetModal::titleLabel, &SpecializationResetModal::levelLabel,
               &SpecializationResetModal::cashbackLabel, &SpecializationResetModal::resetButton,
               &SpecializationResetModal::icon>();
    d.Injected(&SpecializationResetModal::trade, &SpecializationResetModal::modal,
               &SpecializationResetModal::specializations);
}

} // namespace Game::UI
