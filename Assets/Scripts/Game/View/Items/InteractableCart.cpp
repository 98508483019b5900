#include "Game/View/Items/InteractableCart.h"

#include "Game/Controller/Items/CartsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/View/Interactions/Moveable.h"
#include "Game/View/Locations/LocationView.h"

namespace Game::View {

void InteractableCart::OnCreate() {
    cartView = Object().Get<CartView>();
}

void InteractableCart::OnStart() {
    Interactable::OnStart();
    locationView->Add(*this);
    cart = carts->TryGet(cartView->Id());
    const auto& modules = locationView->Get(effectedModuleId);
    effectedModuleView = modules.empty() ? nullptr : modules.front();
}

std::shared_ptr<IAction> InteractableCart::TryStartAction(IActorView& actor, Picking picking) {
    const auto carriesThis = [this](const auto& carry) { return carry->object.Get() == &Object(); };
    for (const Moveable* const moveable : locationView->GetMoveables())
        if (std::ranges::any_of(moveable->Activities(), carriesThis)) {
            if (!moveable->IsDelivered())
                return nullptr;
            break;
        }
    return cart ? Interactable::TryStartAction(actor, picking) : nullptr;
}

std::vector<Data::ParamEffect> InteractableCart::GetInteractionEffects() {
    if (!cart || cart->IsEmpty())
        return {};
    Data::ItemId* const item = cart->Items().begin()->first;
    const auto row = itemsInfo->TryGet(&locationView->Location().Id(), item);
    if (!row || !cart->TakeItem(item))
        return {};
    std::vector<Data::ParamEffect> effects(row->usage.begin(), row->usage.end());
    for (Data::ParamEffect& effect : effects)
        if (effectedModuleView)
            if (const auto* const own = effectedModuleView->State().TryGetParam(effect.param))
                effect.value += *own;
    return effects;
}

std::shared_ptr<IAction> InteractableCart::CreateAction(const Activity& activity, IActorView& actor) {
    return Engine::Make<InteractableCartAction>(activity, *this, actor);
}

void InteractableCart::Describe(Engine::Description<InteractableCart>& d) {
    d.Bases<IInteractable>();
    DescribeActivities(d);
    d.Authored<&InteractableCart::effectedModuleId>();
    d.Injected(&InteractableCart::carts, &InteractableCart::itemsInfo, &InteractableCart::locationView);
}

void InteractableCartActionInfo::Describe(Engine::Description<InteractableCartActionInfo>& d) {
    d.Bases<ActionInfo>();
}

} // namespace Game::View
