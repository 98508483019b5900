// A module whose users make something: each use leaves an item in one of its carts, and the house pays for it.
#pragma once

#include "Game/Data/Ids/CartId.h"
#include "Game/View/Modules/UsableModule.h"

namespace Game::Controller {
class CartController;
}
namespace Game::Data {
class ItemsInfo;
class ItemsRecord;
} // namespace Game::Data

namespace Game::View {

class CartsView;
class LocationView;

class ItemProducer : public UsableModule {
public:
    // Nobody begins what couldn't be stored or paid.
    std::shared_ptr<IAction> TryStartAction(IActorView& actor, Picking picking) override;
    Engine::Event<Data::ItemId*> OnItemProduced;

    // "items": what it makes, the best first; "carts": where that goes.
    static void Describe(Engine::Description<ItemProducer>& d);

protected:
    void OnStart() override;
    // What it makes, in the order in which it is tried.
    virtual std::vector<Data::ItemId*> ItemFallbacks() const { return items; }

    Data::ItemsRecord* saved = nullptr; // injected

private:
    // None when no item can be stored or paid.
    Data::ItemId* TryGetPayableItem() const;
    // The emptiest one. None when all are full.
    Controller::CartController* TryGetCart() const;
    void Produce();

    std::vector<Data::ItemId*> items;
    std::vector<Data::CartId*> carts;
    // Injected.
    CartsView* cartsView = nullptr;
    LocationView* locationView = nullptr;
    Data::ItemsInfo* itemsInfo = nullptr;
};

// Makes what the location serves, if it can.
class FoodProducer final : public ItemProducer {
public:
    static void Describe(Engine::Description<FoodProducer>& d);

protected:
    std::vector<Data::ItemId*> ItemFallbacks() const override;
};

} // namespace Game::View
