// Tell the analytics what the player buys with the TradeButton on the same object.
#pragma once

#include "Core/Trade/IMoney.h"
#include "engine/scene/Component.h"

namespace Core {
class IAnalyticsController;
class IRewardInfo;
} // namespace Core
namespace Game::Controller {
class AnalyticsController;
}
namespace Game::Data {
class ResearchGroup;
}
namespace Game::View {
class ModuleView;
}

namespace Game::UI {

// Counts how often something was bought and what was paid for it.
class PurchaseCounter : public Engine::Component {
public:
    static void Describe(Engine::Description<PurchaseCounter>& d);

protected:
    void OnStart() override;
    // The counters are called like this and "count" or "spent".
    virtual std::string Name() const = 0;

private:
    Core::IAnalyticsController* analytics = nullptr;
};

// Rewards of one kind: "m_chest_count".
class RewardPurchaseAnalytics final : public PurchaseCounter {
public:
    static void Describe(Engine::Description<RewardPurchaseAnalytics>& d);

private:
    std::string Name() const override;

    Core::IRewardInfo* rewardInfo = nullptr;
};

// Researches of one group that were finished for gems: "m_research_areas_skip_count".
class ResearchPurchaseAnalytics final : public PurchaseCounter {
public:
    static void Describe(Engine::Description<ResearchPurchaseAnalytics>& d);

private:
    std::string Name() const override;

    Data::ResearchGroup* researchGroup = nullptr;
};

// Each purchase in the shop.
class TradeButtonFirebaseAnalytics final : public Engine::Component {
public:
    static void Describe(Engine::Description<TradeButtonFirebaseAnalytics>& d);

protected:
    void OnCreate() override;

private:
    void OnTraded(const Core::Money& price, bool isPaid);

    Controller::AnalyticsController* analytics = nullptr;
    Core::IRewardInfo* rewardInfo = nullptr;
};

// On the construction window: its building was finished for gems.
class HardCurrencyPurchaseModuleSender final : public Engine::Component {
public:
    static void Describe(Engine::Description<HardCurrencyPurchaseModuleSender>& d);

protected:
    void OnCreate() override;

private:
    Controller::AnalyticsController* analytics = nullptr;
    View::ModuleView* moduleView = nullptr;
};

} // namespace Game::UI
