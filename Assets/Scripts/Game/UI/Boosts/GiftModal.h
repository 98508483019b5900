// The window of a gift. It names what would be paid now; whoever closes it declines.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class AdsController;
class CanvasModal;
class TradeButton;
} // namespace Core
namespace Game::Controller {
class GiftController;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class RewardUIEffects;

class GiftModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<GiftModal>& d);

protected:
    void OnStart() override;

private:
    void UpdateUI();
    void ShowAmount();
    void Take();

    Engine::Ref<Korvane::Localization::LocalizeText> amountLabel, getButtonLabel;
    std::vector<Engine::Ref<Engine::SceneObject>> hideIfNoAds;
    Engine::Ref<Core::TradeButton> getMoneyButton;
    std::string getButtonAdsFormat, getButtonNoAdsFormat; // keys

    Engine::Ref<Controller::GiftController> gift; // may end before the window does
    Engine::Ref<RewardUIEffects> rewardParticles;
    Core::CanvasModal* modal = nullptr;
    Core::AdsController* ads = nullptr;
};

} // namespace Game::UI
