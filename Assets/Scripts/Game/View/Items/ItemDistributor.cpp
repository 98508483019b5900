#include "Game/View/Items/ItemDistributor.h"

#include "Core/Messenger/IMessageSender.h"
#include "Game/Controller/Items/CartsController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Messages/GameMessage.h"
#include "Game/Data/Schedule/JobInfo.h"
#include "Game/Data/Units/CareInfos.h"
#include "Game/View/Interactions/IInteractable.h"
#include "Game/View/Units/UnitView.h"

namespace Game::View {

using Controller::CartController;
using Data::ItemId;

void ItemDistributor::OnStart() {
    for (IInteractable* const interactable : Object().GetAll<IInteractable>())
        interactable->WatchActions(this, &ItemDistributor::Serve);
}

// He takes what is there when he leaves: on his way here the cart may have been filled or emptied.
void ItemDistributor::Serve(IAction* action) {
    auto* const unit = dynamic_cast<UnitView*>(action->ActorView());
    if (!unit || !unit->IsContained(*targetUnitsGroup))
        return;
    action->isActive.OnChanged.AddListener(this, [this, unit = Engine::Ref<UnitView>(unit)](bool isActive) {
        CartController* const cart = !isActive && unit ? TryChooseCart(sourceCartIds) : nullptr;
        ItemId* const item = cart ? ChooseItem(*cart) : nullptr;
        if (item && cart->TakeItem(item))
            unit->AddItem(item);
    });
}

ItemId* ItemDistributor::ChooseItem(const Controller::IItemsContainer& container) const {
    return container.Items().IsEmpty() ? nullptr : container.Items().begin()->first;
}

CartController* ItemDistributor::TryChooseCart(const std::vector<Data::CartId*>& availableCartIds) {
    for (const Data::CartId* const id : availableCartIds)
        if (CartController* const cart = carts->TryGet(id); cart && !cart->IsEmpty())
            return cart;
    return nullptr;
}

void FoodDistributor::OnStart() {
    ItemDistributor::OnStart();
    schedule->OnJobFinished.AddListener(this, [this](Controller::JobController* job) {
        if (job->Info().job == info->eatJobId)
            showedMessage = false;
    });
}

ItemId* FoodDistributor::ChooseItem(const Controller::IItemsContainer& container) const {
    return info->TryGetFood(container.Items());
}

CartController* FoodDistributor::TryChooseCart(const std::vector<Data::CartId*>& availableCartIds) {
    CartController* const cart = ItemDistributor::TryChooseCart(availableCartIds);
    if (!cart && schedule->IsTimeFor(info->eatJobId) && !std::exchange(showedMessage, true))
        messageSender->Send(*info->notEnoughFoodMessage);
    return cart;
}

void ItemDistributor::Describe(Engine::Description<ItemDistributor>& d) {
    d.Bases<Component>();
    d.Authored<&ItemDistributor::targetUnitsGroup, &ItemDistributor::sourceCartIds>();
    d.Injected(&ItemDistributor::carts);
}

void FoodDistributor::Describe(Engine::Description<FoodDistributor>& d) {
    d.Bases<ItemDistributor>();
    d.Injected(&FoodDistributor::info, &FoodDistributor::messageSender, &FoodDistributor::schedule);
}

} // namespace Game::View
