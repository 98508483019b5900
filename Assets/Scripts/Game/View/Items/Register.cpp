#include "Game/View/Items/CartView.h"
#include "Game/View/Items/CartsView.h"
#include "Game/View/Items/InteractableCart.h"
#include "Game/View/Items/ItemConsumer.h"
#include "Game/View/Items/ItemDistributor.h"
#include "Game/View/Items/ItemProducer.h"

namespace Game::View {

using Engine::Class;

void RegisterItems() {
    Class::Register<CartView, CartsView, InteractableCart, InteractableCartActionInfo, ItemProducer, FoodProducer,
                    ItemDistributor, FoodDistributor, ItemConsumer, FoodConsumer>();
}

} // namespace Game::View
