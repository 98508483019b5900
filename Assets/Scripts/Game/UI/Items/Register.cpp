#include "Game/UI/Items/CartOverlays.h"
#include "Game/UI/Items/FoodServingCard.h"
#include "Game/UI/Items/FoodServings.h"
#include "Game/UI/Items/ItemProducerOverlays.h"
#include "Game/UI/Items/KitchenModal.h"

namespace Game::UI {

void RegisterItems() {
    Engine::Class::Register<KitchenModal, FoodServings, FoodServingCard, ItemProducerOverlays, ItemProducerOverlay,
                            CartOverlays, CartOverlay>();
}

} // namespace Game::UI
