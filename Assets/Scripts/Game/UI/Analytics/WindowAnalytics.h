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
    std::optional<double> moneyBalance; // before the payment, when that came before the window's end
};

// On a button: counts how often it was pressed.
class PressCounter : public Engine::Component {
public:
    static void Describe(Engine::Description<PressCounter>& d);

protected:
    void OnStart() override;
    virtual const char* Name() const = 0;

private:
    Core::IAnalyticsController* analytics = nullptr;
};

// The one that puts up a decoration.
class DecorationSelectionAnalytics final : public PressCounter {
public:
    static void Describe(Engine::Description<DecorationSelectionAnalytics>& d) { d.Bases<PressCounter>(); }

private:
    const char* Name() const override { return "player_decorations_used"; }
};

// The one that begins a training.
class MusterSendingCounterAnalytics final : public PressCounter {
public:
    static void Describe(Engine::Description<MusterSendingCounterAnalytics>& d) { d.Bases<PressCounter>(); }

private:
    const char* Name() const override { return "player_trainingcenter_used"; }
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
