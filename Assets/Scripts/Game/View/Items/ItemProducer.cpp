#include "Game/View/Items/ItemProducer.h"

#include "Game/Controller/Items/CartsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/Data/Items/ItemsRecord.h"
#include "Game/View/Items/CartView.h"
#include "Game/View/Items/CartsView.h"
#include "Game/View/Locations/LocationView.h"

namespace Game::View {

using Controller::CartController;
using Data::ItemId;

void ItemProducer::OnStart() {
    OnActionStopped.AddListener(this, &ItemProducer::Produce);
    UsableModule::OnStart();
}

std::shared_ptr<IAction> ItemProducer::TryStartAction(IActorView& actor, Picking picking) {
    return TryGetPayableItem() ? UsableModule::TryStartAction(actor, picking) : nullptr;
}

ItemId* ItemProducer::TryGetPayableItem() const {
    const std::vector<ItemId*> wanted = ItemFallbacks();
    if (wanted.empty())
        return nullptr;
    Controller::LocationController& location = locationView->Location();
    Controller::RootModuleController& root = location.RootModule();
    const auto first = itemsInfo->TryGet(&location.Id(), wanted.front());
    if (const auto* const capacity = first ? root.TryGetParam(first->common.capacityParamId) : nullptr) {
        int stored = 0;
        for (const ItemId* const item : wanted)
            stored += saved->Count(*item);
        if (*capacity <= stored)
            return nullptr;
    }
    const auto found = std::ranges::find_if(wanted, [&](const ItemId* item) {
        const auto row = itemsInfo->TryGet(&location.Id(), item);
        return row && std::ranges::all_of(row->creation, [&](const auto& cost) { return root.CanApplyEffect(cost); });
    });
    return found == wanted.end() ? nullptr : *found;
}

CartController* ItemProducer::TryGetCart() const {
    std::vector<CartController*> open;
    for (const Data::CartId* const id : carts) {
        const CartView* const view = cartsView->TryGet(id);
        CartController* const cart = cartsView->Carts().TryGet(id);
        const ModuleView* const required = view ? view->RequiredModule() : nullptr;
        if (view && cart && !cart->IsFull() && (!required || required->IsOwned()))
            open.push_back(cart);
    }
    const auto emptiest = std::ranges::min_element(open, {}, &CartController::ItemsCount);
    return emptiest == open.end() ? nullptr : *emptiest;
}

// What no cart takes isn't paid.
void ItemProducer::Produce() {
    CartController* const cart = TryGetCart();
    ItemId* const item = cart ? TryGetPayableItem() : nullptr;
    if (!item || !cart->AddItem(item))
        return;
    Controller::LocationController& location = locationView->Location();
    for (const Data::ParamEffect& cost : itemsInfo->TryGet(&location.Id(), item)->creation)
        if (auto* const param = location.Params().TryGetParam(cost.param))
            param->Set(*param + cost.value);
    OnItemProduced(item);
}

std::vector<ItemId*> FoodProducer::ItemFallbacks() const {
    std::vector<ItemId*> wanted = ItemProducer::ItemFallbacks();
    std::ranges::stable_partition(wanted, [this](const ItemId* item) { return item == saved->Serving(); });
    return wanted;
}

void ItemProducer::Describe(Engine::Description<ItemProducer>& d) {
    d.Bases<UsableModule>();
    d.Authored<&ItemProducer::items, &ItemProducer::carts>();
    d.Injected(&ItemProducer::saved, &ItemProducer::cartsView, &ItemProducer::locationView, &ItemProducer::itemsInfo);
}

void FoodProducer::Describe(Engine::Description<FoodProducer>& d) {
    d.Bases<ItemProducer>();
}

} // namespace Game::View
