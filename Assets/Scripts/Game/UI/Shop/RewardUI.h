// An offer of the shop: a reward for money. A tap opens the window in which it is bought.
#pragma once

#include "Game/Data/StoreCategory.h"
#include "engine/scene/References.h"

namespace Core {
class IMoney;
class IRewardInfo;
class ModalsController;
class TradeButton;
class TradeController;
} // namespace Core
namespace Engine {
class Button;
class Icon;
class Text;
} // namespace Engine
namespace Game::Controller {
class LocationController;
}
namespace Game::Data {
class ParamId;
}

namespace Game::UI {

class ShopModal;

// What the RewardModal is about.
struct RewardData {
    std::shared_ptr<Core::IRewardInfo> info;
    std::shared_ptr<Core::IMoney> price;
    std::string icon;
    Engine::Callback<void()> onFail, onSuccess;
};

class RewardUI final : public Engine::Component {
public:
    // Does nothing while the price can't be paid.
    void ShowRewardModalPopup();

    // "paramId": the parameter of the location that the reward's worth follows; "categoryToScroll": the section that
    // the shop shows after a purchase that failed. Texts, parameter and button may be left out.
    static void Describe(Engine::Description<RewardUI>& d);

protected:
    void OnStart() override;

private:
    void UpdateUI();
    void UpdateReward();
    void OnFailCallback();

    std::shared_ptr<Core::IRewardInfo> rewardInfo;
    Data::ParamId* paramId = nullptr;
    Engine::Ref<Engine::Text> rewardTitle, rewardDescription;
    Engine::Ref<Engine::Icon> rewardIcon;
    std::string rewardTitleFormat = "{0}";
    Engine::Ref<Core::TradeButton> tradeButton;
    Data::StoreCategory categoryToScroll{};
    Engine::Ref<Engine::Button> button;

    Engine::Ref<ShopModal> shopModal; // above it
    Controller::LocationController* location = nullptr;
    Core::TradeController* trade = nullptr;
    Core::ModalsController* modals = nullptr;
    Engine::Scope* container = nullptr;
};

} // namespace Game::UI
