// Tell the analytics what happens in windows: that they open, what came of the time away, which quests are paid.
#pragma once

#include "engine/scene/Component.h"

namespace Core {
class CanvasModal;
class IAnalyticsController;
class TradeController;
} // namespace Core
namespace Game::Controller {
class AnalyticsController;
class BankController;
class LocationController;
class QuestController;
struct BankReward;
} // namespace Game::Controller
namespace Game::Data {
class ParamId;
}

namespace Game::UI {

// Counts how often each window was opened: "player_bank_window_opened".
class OpeningCountModalAnalytics final : public Engine::Component {
public:
    static void Describe(Engine::Description<OpeningCountModalAnalytics>& d);

protected:
    void OnStart() override;

private:
    Core::IAnalyticsController* analytics = nullptr;
};

// On the bank's window.
class BankRewardAnalytics final : public Engine::Component {
public:
    static void Describe(Engine::Description<BankRewardAnalytics>& d);

protected:
    void OnStart() override;

private:
    void OnReward(const Controller::BankReward& reward);
    void Tell();

    Data::ParamId* moneyParam = nullptr;
    Controller::AnalyticsController* analytics = nullptr;
    Engine::Ref<Controller::BankController> bank;
    Core::CanvasModal* modal = nullptr;
    float multiplier = 1;
    double softMoneyAmount = 0;
};

// On the window of a quest's reward.
class AnalyticalQuestReward final : public Engine::Component {
public:
    static void Describe(Engine::Description<AnalyticalQuestReward>& d);

protected:
    void OnStart() override;

private:
    void Tell() const;

    Controller::AnalyticsController* analytics = nullptr;
    Core::TradeController* trade = nullptr;
    Controller::LocationController* location = nullptr;
    Controller::QuestController* quest = nullptr;
    Core::CanvasModal* modal = nullptr;
};

// On the button of a quest in the strip: counts who wants to be shown the way. Taps on the same quest count once.
class AnalyticalQuestPanel final : public Engine::Component {
public:
    static void Describe(Engine::Description<AnalyticalQuestPanel>& d);

protected:
    void OnStart() override;

private:
    void ChangeValue();

    Core::IAnalyticsController* analytics = nullptr;
};

} // namespace Game::UI
