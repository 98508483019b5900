// A cart in the scene.
#pragma once

#include "Game/Data/Ids/CartId.h"
#include "engine/scene/References.h"

namespace Game::View {

class CartsView;
class ModuleView;

class CartView final : public Engine::Component {
public:
    Data::CartId* Id() const { return id; }
    // The player must own it before anybody brings something to the cart.
    ModuleView* RequiredModule() const { return requiredModuleView.Get(); }

    // "id", "requiredModuleView".
    static void Describe(Engine::Description<CartView>& d);

protected:
    void OnStart() override;

private:
    Data::CartId* id = nullptr;
    Engine::Ref<ModuleView> requiredModuleView;
    CartsView* cartViews = nullptr; // injected
};

} // namespace Game::View
