#include "Game/UI/Shop/BonusPromo.h"
#include "Game/UI/Shop/PurchaseModal.h"
#include "Game/UI/Shop/RestingOffer.h"
#include "Game/UI/Shop/RewardModal.h"
#include "Game/UI/Shop/RewardUI.h"
#include "Game/UI/Shop/ShopModal.h"
#include "Game/UI/Shop/ShopModalOpener.h"
#include "engine/scene/Operations.h"

namespace Game::UI {

using Engine::Class;

void RegisterShop() {
    Class::Register<ShopModal, ShopModalOpener, ModalOpenerOnTradeFail, RewardUI, RewardModal, PurchaseModal,
                    BonusPromo, RestingOffer>();
    Engine::Operations::Register("ShowRewardModalPopup", &RewardUI::ShowRewardModalPopup);
}

} // namespace Game::UI
