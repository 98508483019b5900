#include "Game/UI/Boosts/GiftModal.h"

#include "Core/Ads/AdsController.h"
#include "Core/Modals/CanvasModal.h"
#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Boosts/GiftController.h"
#include "Game/UI/Rewards/RewardUIEffects.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void GiftModal::OnStart() {
    modal->OnHidden.AddListener(this, [this] {
        if (gift)
            gift->Decline();
    });
    getMoneyButton->OnTraded.AddListener(this, [this](const Core::Money&, bool success) {
        if (success)
            Take();
    });
    ads->IsRewardedVideoBypass().Watch(this, &GiftModal::UpdateUI);
    gift->Gift().Watch(this, &GiftModal::ShowAmount);
}

void GiftModal::Take() {
    const Core::Money money = gift->Gift().Value().money;
    gift->Apply();
    modal->Hide();
    if (rewardParticles && money)
        rewardParticles->Spawn(*money, 1, true);
}

void GiftModal::ShowAmount() {
    const Core::Money& money = gift->Gift().Value().money;
    amountLabel->SetArgument(0, Engine::FormatNumber(money ? money->Amount() : 0, "N0", ' '));
}

void GiftModal::UpdateUI() {
    const bool isBypassed = ads->IsRewardedVideoBypass();
    getButtonLabel->SetID(isBypassed ? getButtonNoAdsFormat : getButtonAdsFormat);
    for (const auto& object : hideIfNoAds)
        object->SetActive(!isBypassed);
}

void GiftModal::Describe(Engine::Description<GiftModal>& d) {
    d.Bases<Component>();
    d.Authored<&GiftModal::amountLabel, &GiftModal::hideIfNoAds, &GiftModal::getMoneyButton, &GiftModal::getButtonLabel,
               &GiftModal::getButtonAdsFormat, &GiftModal::getButtonNoAdsFormat>();
    d.Injected(&GiftModal::gift, &GiftModal::modal, &GiftModal::ads);
    d.Injected(&GiftModal::rewardParticles, false);
}

} // namespace Game::UI
