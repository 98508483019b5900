// The window in which an offer of the shop is bought. The counters of what is paid and of what is gained are lifted
// above it, and stay there until the player has seen them change.
#pragma once

#include "Core/Trade/IMoney.h"
#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Core {
class AnalyticalTradeButton;
class CanvasModal;
class RewardsController;
class TradeButton;
class TradeController;
struct RewardMessage;
template <class TMessage>
class IMessageSender;
} // namespace Core
namespace Engine {
class Icon;
class Text;
} // namespace Engine
namespace Game::Controller {
class IParamsContainer;
}
namespace Game::Data {
class StyleInfo;
}

namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ParamsUITargetProvider;
struct RewardData;

class RewardModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<RewardModal>& d);

protected:
    void OnStart() override;

private:
    void ShowReward();
    void LiftCounters();
    void SendReward(const Core::Money& price, bool success);
    void UpdateAvailableUI();

    Engine::Ref<Engine::Icon> rewardImage;
    Engine::Ref<Korvane::Localization::LocalizeText> rewardTitle;
    Engine::Ref<Engine::Text> rewardLabel;
    Engine::Ref<Core::TradeButton> tradeButton;
    Engine::Ref<Core::AnalyticalTradeButton> tradeButtonAnalytics;
    Engine::Ref<Engine::Text> tradeButtonLabel;
    Engine::Color defaultButtonLabelColor;

    RewardData* rewardData = nullptr; // the window's argument
    Core::TradeController* trade = nullptr;
    Core::RewardsController* rewards = nullptr;
    const Data::StyleInfo* styleInfo = nullptr;
    Controller::IParamsContainer* params = nullptr;
    Core::CanvasModal* modal = nullptr;
    Engine::Ref<ParamsUITargetProvider> targetProvider;
    Core::IMessageSender<Core::RewardMessage>* rewardSender = nullptr;
    bool isTraded = false;
};

} // namespace Game::UI
