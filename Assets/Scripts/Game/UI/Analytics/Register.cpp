/*
 * Registers the concrete analytics components with the engine; PurchaseCounter and PressCounter
 * are absent because they are abstract and can only exist as part of their subclasses.
 */
#include "Game/UI/Analytics/PurchaseAnalytics.h"
#include "Game/UI/Analytics/WindowAnalytics.h"

namespace Game::UI {

void RegisterAnalytics() {
    Engine::Class::Register<RewardPurchaseAnalytics, ResearchPurchaseAnalytics, TradeButtonFirebaseAnalytics,
                            HardCurrencyPurchaseModuleSender, OpeningCountModalAnalytics, BankRewardAnalytics,
                            AnalyticalQuestReward, AnalyticalQuestPanel, DecorationSelectionAnalytics,
                            MusterSendingCounterAnalytics>();
}

} // namespace Game::UI
