#include "Game/UI/Shop/RewardUI.h"

#include "Core/Modals/ModalsController.h"
#include "Core/Rewards/IRewardInfo.h"
#include "Core/Trade/TradeButton.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Bank/TimeTravelReward.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/UI/Shop/RewardModal.h"
#include "Game/UI/Shop/ShopModal.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"

namespace Game::UI {

void RewardUI::OnStart() {
    shopModal = Object().GetInParents<ShopModal>();
    container->Inject(*rewardInfo);
    if (button)
        button->OnClick.AddListener(this, &RewardUI::ShowRewardModalPopup);
    if (auto* const param = location->Params().TryGetParam(paramId))
        param->OnChanged.AddListener(this, &RewardUI::UpdateReward);
    UpdateUI();
    UpdateReward();
}

void RewardUI::UpdateUI() {
    Say(rewardTitle, Engine::Format(rewardTitleFormat, rewardInfo->GetTitle()));
}

void RewardUI::UpdateReward() {
    if (!rewardDescription)
        return;
    const auto* const timeTravel = dynamic_cast<const Controller::TimeTravelRewardInfo*>(rewardInfo.get());
    rewardDescription->SetText(timeTravel ? timeTravel->GetGeneratedResult() : rewardInfo->GetSummary());
}

void RewardUI::ShowRewardModalPopup() {
    const auto& price = tradeButton->Money();
    if (!trade->CanPay(price))
        return;
    const RewardData data{rewardInfo, price, rewardIcon->GetName(), {this, &RewardUI::OnFailCallback}, {}};
    modals->Show<RewardModal>(data, rewardInfo);
}

void RewardUI::OnFailCallback() {
    if (shopModal)
        shopModal->ScrollTo(categoryToScroll);
}

void RewardUI::Describe(Engine::Description<RewardUI>& d) {
    d.Bases<Component>();
    d.Authored<&RewardUI::rewardInfo, &RewardUI::paramId, &RewardUI::rewardTitle, &RewardUI::rewardDescription,
               &RewardUI::rewardIcon, &RewardUI::rewardTitleFormat, &RewardUI::tradeButton, &RewardUI::categoryToScroll,
               &RewardUI::button>();
    d.Injected(&RewardUI::location, &RewardUI::trade, &RewardUI::modals, &RewardUI::container);
}

} // namespace Game::UI
