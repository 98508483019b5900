// Lets units use up what they carry while they are at the usable module beside it: what the item gives comes little by
// little, and in the end it is gone.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/scene/Component.h"

namespace Game::Controller {
class IItemsContainer;
class LocationController;
} // namespace Game::Controller
namespace Game::Data {
class FoodInfo;
class ItemsInfo;
} // namespace Game::Data

namespace Game::View {

class IAction;

class ItemConsumer : public Engine::Component {
public:
    // "durationParamId": the module's parameter that says how many seconds of the game it takes.
    static void Describe(Engine::Description<ItemConsumer>& d);

protected:
    void OnStart() override;
    // None when there is nothing that can be used here.
    virtual Data::ItemId* ChooseItem(const Controller::IItemsContainer& container) const;

private:
    void Serve(IAction* action);

    Data::ParamId* durationParamId = nullptr;
    Controller::LocationController* location = nullptr; // injected
    Data::ItemsInfo* itemsInfo = nullptr;               // injected
};

class FoodConsumer final : public ItemConsumer {
public:
    static void Describe(Engine::Description<FoodConsumer>& d);

protected:
    Data::ItemId* ChooseItem(const Controller::IItemsContainer& container) const override;

private:
    Data::FoodInfo* info = nullptr; // injected
};

} // namespace Game::View
