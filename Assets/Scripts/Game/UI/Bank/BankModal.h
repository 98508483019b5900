// The window that welcomes the player back with what the resort earned meanwhile. A gain can be multiplied, a loss be
// waived, once. Closing the window pays, unless the absence isn't verified yet: then the reward waits.
#pragma once

#include "Game/Controller/Bank/BankReward.h"
#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Core {
class AdsController;
class CanvasModal;
class TradeButton;
template <class TMessage>
class IMessageSender;
} // namespace Core
namespace Engine {
class Icon;
class Shape;
class Slider;
class Text;
} // namespace Engine
namespace Game::Controller {
class BankController;
}
namespace Game::Data {
class GameMessage;
class IncomeMessage;
class ParamsInfo;
class StyleInfo;
class UnitsGroup;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class RewardUIEffects;

class BankModal : public Engine::Component {
public:
    // 0 waives a loss, larger ones multiply a gain.
    struct MultiplyButton {
        Engine::Ref<Core::TradeButton> button;
        float multiplier = 1;
        float leastMinutes = 0; // who was away for less isn't offered it

        static void Describe(Engine::Description<MultiplyButton>& d);
    };
    const std::vector<MultiplyButton>& MultiplyButtons() const { return multiplyButtons; }

    // Closes the window at once. The reward stays where it is.
    void CloseUnpaid();

    static void Describe(Engine::Description<BankModal>& d);

protected:
    void OnStart() override;

private:
    void SetReward(const Controller::BankReward& reward);
    void ShowAbsence(const Core::Absence& absence, double balance);
    void ShowAmounts(const Controller::BankReward& reward, double balance, const Engine::Color& color);
    void SetMultiplier(float newMultiplier);
    bool IsMultiplied() const;
    void Apply();

    Engine::Ref<Korvane::Localization::LocalizeText> description;
    Engine::Ref<Engine::Icon> descriptionIcon;
    std::string positiveIcon, negativeIcon;
    Engine::Ref<Engine::Slider> positiveSlider, negativeSlider; // what was paid for of a day, and the whole absence
    Engine::Ref<Engine::Shape> fillPositiveSlider;
    std::string greenSliderTile, redSliderTile; // boxes of the style
    Engine::Ref<Engine::SceneObject> playerAbsenceSpentPanel;
    Engine::Ref<Engine::Text> playerAbsenceSpent;
    Engine::Ref<Engine::SceneObject> bottomOfferPanel;
    Engine::Ref<Engine::Text> durationLabel, rewardSoftLabel, rewardUnitsLabel;
    Engine::Ref<Korvane::Localization::LocalizeText> multipliedLabel;
    Data::UnitsGroup* rewardUnitsGroup = nullptr;
    Engine::Color neutralRewardTextColor;
    std::shared_ptr<Data::IncomeMessage> positiveIncome, negativeIncome;
    std::vector<MultiplyButton> multiplyButtons;
    Engine::Ref<Engine::SceneObject> negativeHintUI, multipliedUI, unverifiedUI;
    // Keys of texts.
    std::string playerAbsenceKey = "bank_time_spent_away";
    std::string bankPositiveBalanceKey = "bank_positive_balance_title";
    std::string bankNegativeBalanceKey = "bank_negative_balance_title";
    std::string bankAvoidAccumulateLosses = "bank_avoid_negative_balance_title";
    std::string continueGame = "bank_continue";

    // Injected. Those that may end before the window does are references.
    Engine::Ref<RewardUIEffects> rewardUIEffects;
    Engine::Ref<Controller::BankController> bank;
    Core::CanvasModal* modal = nullptr;
    const Data::StyleInfo* styleInfo = nullptr;
    const Data::ParamsInfo* paramsInfo = nullptr;
    Core::AdsController* ads = nullptr;
    Core::IMessageSender<Data::GameMessage>* rewardSender = nullptr;

    float multiplier = 1;
};

} // namespace Game::UI
