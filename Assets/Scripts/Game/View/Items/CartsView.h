// All carts of a location's scene. They stand below it, so that they stay when the room around them changes.
#pragma once

#include "Game/Data/Ids/CartId.h"
#include "engine/runtime/OrderedMap.h"
#include "engine/scene/References.h"

namespace Game::Controller {
class CartsController;
}

namespace Game::View {

class CartView;

class CartsView final : public Engine::Component {
public:
    Controller::CartsController& Carts() const { return *carts; }

    // False when there is such a cart already.
    bool TryAdd(CartView& view);
    // None when the scene has no such cart.
    CartView* TryGet(const Data::CartId* cartId) const;
    Engine::Event<CartView*> OnCartViewAdded;

    static void Describe(Engine::Description<CartsView>& d);

private:
    Engine::OrderedMap<const Data::CartId*, Engine::Ref<CartView>> cartViews;
    Controller::CartsController* carts = nullptr; // injected
};

} // namespace Game::View
