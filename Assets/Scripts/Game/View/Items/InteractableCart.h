// A cart at which units help themselves: who has been at it gets what one item gives.
#pragma once

#include "Game/Data/Params/ParamEffect.h"
#include "Game/View/Interactions/Interactable.h"
#include "Game/View/Items/CartView.h"

namespace Game::Controller {
class CartController;
class CartsController;
} // namespace Game::Controller
namespace Game::Data {
class ItemsInfo;
}

namespace Game::View {

class LocationView;

class InteractableCartActionInfo final : public ActionInfo {
public:
    static void Describe(Engine::Description<InteractableCartActionInfo>& d);
};

class InteractableCart final : public Interactable<InteractableCartActionInfo> {
public:
    CartView& Entity() override { return *cartView; }
    // None when the location has no such cart.
    Controller::CartController* Cart() const { return cart; }

    // Nobody can use a cart that is under way.
    std::shared_ptr<IAction> TryStartAction(IActorView& actor, Picking picking) override;
    // Takes an item away, and says what it does to who has taken it. Empty when there is none.
    std::vector<Data::ParamEffect> GetInteractionEffects();

    // "activities"; "effectedModuleId": the kind of module whose own parameters add to what an item gives, if any.
    static void Describe(Engine::Description<InteractableCart>& d);

protected:
    void OnCreate() override;
    void OnStart() override;
    bool AllowStartAction() const override { return true; }
    std::shared_ptr<IAction> CreateAction(const Activity& activity, IActorView& actor) override;

private:
    Data::ModuleId* effectedModuleId = nullptr;
    // Injected.
    Controller::CartsController* carts = nullptr;
    Data::ItemsInfo* itemsInfo = nullptr;
    LocationView* locationView = nullptr;

    CartView* cartView = nullptr;
    Controller::CartController* cart = nullptr;
    ModuleView* effectedModuleView = nullptr;
};

class InteractableCartAction final : public Action<InteractableCartActionInfo, InteractableCart> {
public:
    using Action::Action;
};

} // namespace Game::View
