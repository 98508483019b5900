/*
 * Listens to the OnTraded signal of trade buttons and turns paid trades into analytics; trades
 * that weren't paid are ignored throughout. PurchaseCounter does the counting and leaves the
 * counter's name to its subclasses. TradeButtonFirebaseAnalytics logs an event instead, and
 * HardCurrencyPurchaseModuleSender reports the index of the module whose finish button was used.
 * The button or window is looked up on the component's own object, and without it nothing is
 * hooked up.
 */
#include "Game/UI/Analytics/PurchaseAnalytics.h"

#include "Core/Extensions/StringExtensions.h"
#include "Core/Rewards/IRewardInfo.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Analytics/AnalyticsController.h"
#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Data/Research/ResearchIds.h"
#include "Game/UI/Modules/ModuleConstructionModal.h"
#include "Game/View/Modules/ModuleView.h"

namespace Game::UI {

using Core::Money;

void PurchaseCounter::OnStart() {
    if (auto* const button = Object().Get<Core::TradeButton>())
        button->OnTraded.AddListener(this, [this](const Money& price, bool isPaid) {
            if (!isPaid)
                return;
            // For the name "m_chest" and a price of 50, "m_chest_count" goes up by one and
            // "m_chest_spent" by 50. A trade without a price still counts, with 0 spent.
            analytics->Inc(Name() + "_count");
            analytics->Add(Name() + "_spent", price ? price->Amount() : 0);
        });
}

// "chest" of a reward whose texts are called "reward_chest".
static std::string KindOf(const Core::IRewardInfo& reward) {
    // The prefix is cut off by its length of 7 and not compared, so the text id must really begin
    // with it. An id shorter than that would make substr throw.
    constexpr std::string_view Prefix = "reward_";
    return Core::GetLocalizationId(reward).substr(Prefix.size());
}

std::string RewardPurchaseAnalytics::Name() const {
    return "m_" + KindOf(*rewardInfo);
}

std::string ResearchPurchaseAnalytics::Name() const {
    return "m_research_" + researchGroup->ToLocalizationId() + "_skip";
}

void TradeButtonFirebaseAnalytics::OnCreate() {
    if (auto* const button = Object().Get<Core::TradeButton>())
        button->OnTraded.AddListener(this, &TradeButtonFirebaseAnalytics::OnTraded);
}

void TradeButtonFirebaseAnalytics::OnTraded(const Money& price, bool isPaid) {
    if (!isPaid)
        return;
    std::string id, priceType, type;
    // The fields are filled only for hard money and a known reward. Other paid trades are logged
    // too, with three empty strings. A null price simply fails the cast.
    if (dynamic_cast<const Core::MoneyHard*>(price.get()) && rewardInfo) {
        const std::string kind = KindOf(*rewardInfo);
        // A kind "chest" whose summary comes down to the digits 50 gives the ID "chest_50".
        id = kind + "_" + Core::ToOnlyDigits(rewardInfo->GetSummary());
        priceType = "Crystal";
        type = kind.starts_with("timetravel") ? "Time" : "";
    }
    analytics->LogEventFirebase("Store_Purchase", {{"ID", id}, {"PriceType", priceType}, {"Type", type}});
}

void HardCurrencyPurchaseModuleSender::OnCreate() {
    if (const auto* const window = Object().Get<ModuleConstructionModal>())
        window->FinishButton()->OnTraded.AddListener(this, [this](const Money&, bool isPaid) {
            // The module's index is read when the trade happens, not when the listener is added.
            if (isPaid)
                analytics->SetIndexModulePurchseForHardCurrency(moduleView->State().Descriptor().index);
        });
}

void PurchaseCounter::Describe(Engine::Description<PurchaseCounter>& d) {
    d.Bases<Component>();
    d.Injected(&PurchaseCounter::analytics);
}

void RewardPurchaseAnalytics::Describe(Engine::Description<RewardPurchaseAnalytics>& d) {
    d.Bases<PurchaseCounter>();
    d.Injected(&RewardPurchaseAnalytics::rewardInfo);
}

void ResearchPurchaseAnalytics::Describe(Engine::Description<ResearchPurchaseAnalytics>& d) {
    d.Bases<PurchaseCounter>();
    d.Authored<&ResearchPurchaseAnalytics::researchGroup>();
}

void TradeButtonFirebaseAnalytics::Describe(Engine::Description<TradeButtonFirebaseAnalytics>& d) {
    d.Bases<Component>();
    d.Injected(&TradeButtonFirebaseAnalytics::analytics);
    // The reward is injected with false, unlike the analytics, and OnTraded tests it for null
    // before use.
    d.Injected(&TradeButtonFirebaseAnalytics::rewardInfo, false);
}

void HardCurrencyPurchaseModuleSender::Describe(Engine::Description<HardCurrencyPurchaseModuleSender>& d) {
    d.Bases<Component>();
    d.Injected(&HardCurrencyPurchaseModuleSender::analytics, &HardCurrencyPurchaseModuleSender::moduleView);
}

} // namespace Game::UI
