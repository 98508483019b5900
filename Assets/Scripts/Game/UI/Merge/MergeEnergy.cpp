#include "Game/UI/Merge/MergeEnergy.h"

#include "Core/Modals/CanvasModal.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Merge/MergeController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Params/ParamInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "engine/canvas/Text.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void MergeEnergyModal::OnStart() {
    const double full = mergeInfo->energyRange.max;
    if (amountLabel) {
        const std::string amount = Engine::Format("+{0}", full);
        const Data::ParamInfo* const energy = paramsInfo->TryGet(mergeInfo->energyParamId);
        amountLabel->SetText(energy ? energy->FormatLabel(amount) : amount);
        if (energy)
            amountLabel->SetColor(energy->additionalColor);
    }
    if (!tradeButton)
        return;
    tradeButton->SetMoney(std::make_shared<Core::MoneyHard>(mergeInfo->energyOfferPrice));
    tradeButton->OnTraded.AddListener(this, [this, full](const Core::Money&, bool success) {
        if (!success)
            return;
        trade->Earn(std::make_shared<Data::MoneyParam>(mergeInfo->energyParamId, full));
        modal->Hide(); // whoever taps twice wants one cup
    });
    if (Controller::IParam* const energy = params->TryGetParam(mergeInfo->energyParamId); energy && energy->Info())
        energy->Watch(this, [this, full, most = energy->Info()->range.max](double present) {
            tradeButton->SetInteractable(present + full <= most, "tip_energy_full");
        });
}

void MergeEnergyModal::Describe(Engine::Description<MergeEnergyModal>& d) {
    d.Bases<Component>();
    d.Authored<&MergeEnergyModal::amountLabel, &MergeEnergyModal::tradeButton>();
    d.Injected(&MergeEnergyModal::paramsInfo, &MergeEnergyModal::mergeInfo, &MergeEnergyModal::params,
               &MergeEnergyModal::trade, &MergeEnergyModal::modal);
}

void MergeEnergyTimer::OnStart() {
    if (counter)
        counter->SetArgument(1, merge->Info().energyRange.max);
    merge->RechargeTimeLeft().Watch(this, &MergeEnergyTimer::UpdateLabel);
    if (Controller::IParam* const energy = params->TryGetParam(merge->Info().energyParamId))
        energy->Watch(this, &MergeEnergyTimer::UpdateVisibility);
}

void MergeEnergyTimer::UpdateLabel(Engine::TimeSpan timeLeft) {
    label->SetArguments({timeLeft.Minutes(), timeLeft.Seconds()});
}

void MergeEnergyTimer::UpdateVisibility(double energy) {
    Object().SetActive(energy < merge->Info().energyRange.max);
}

void MergeEnergyTimer::Describe(Engine::Description<MergeEnergyTimer>& d) {
    d.Bases<Component>();
    d.Authored<&MergeEnergyTimer::label, &MergeEnergyTimer::counter>();
    d.Injected(&MergeEnergyTimer::params, &MergeEnergyTimer::merge);
}

} // namespace Game::UI
