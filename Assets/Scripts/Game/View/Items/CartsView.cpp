#include "Game/View/Items/CartsView.h"

#include "Game/Controller/Items/CartsController.h"
#include "Game/Controller/Modules/ModuleState.h"
#include "Game/View/Items/CartView.h"
#include "Game/View/Modules/ModuleView.h"

namespace Game::View {

bool CartsView::TryAdd(CartView& view) {
    if (cartViews.Contains(view.Id()))
        return false;
    cartViews[view.Id()] = &view;
    view.Object().SetParent(Object());
    OnCartViewAdded(&view);
    return true;
}

CartView* CartsView::TryGet(const Data::CartId* cartId) const {
    const auto* const view = cartViews.Find(cartId);
    return view ? view->Get() : nullptr;
}

// The preview of a room that isn't built yet may have a cart, which goes with it.
void CartView::OnStart() {
    if (!RequiredModule())
        cartViews->TryAdd(*this);
    else
        RequiredModule()->State().IsOwned().Watch(this, [this](bool isOwned) {
            if (isOwned)
                cartViews->TryAdd(*this);
        });
}

void CartView::Describe(Engine::Description<CartView>& d) {
    d.Bases<Component>();
    d.Authored<&CartView::id, &CartView::requiredModuleView>();
    d.Injected(&CartView::cartViews);
}

void CartsView::Describe(Engine::Description<CartsView>& d) {
    d.Bases<Component>();
    d.Injected(&CartsView::carts);
}

} // namespace Game::View
