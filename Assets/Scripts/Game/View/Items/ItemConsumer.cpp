#include "Game/View/Items/ItemConsumer.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/Data/Units/CareInfos.h"
#include "Game/View/Modules/UsableModule.h"
#include "Game/View/Units/UnitView.h"

namespace Game::View {

using Data::ItemId;

void ItemConsumer::OnStart() {
    if (auto* const usable = Object().Get<UsableModule>())
        usable->WatchActions(this, &ItemConsumer::Serve);
}

void ItemConsumer::Serve(IAction* action) {
    auto* const unit = dynamic_cast<UnitView*>(action->ActorView());
    ItemId* const item = unit ? ChooseItem(unit->Unit()) : nullptr;
    const auto row = item ? itemsInfo->TryGet(&location->Id(), item) : nullptr;
    const auto* const duration = Object().Get<ModuleView>()->State().TryGetParam(durationParamId);
    const double seconds = duration ? duration->Value() : double(action->Info().Duration());
    if (!row || seconds <= 0)
        return;
    // The unit may leave the scene with its mouth full, and must not go on eating then.
    const auto eater = unit->Unit().shared_from_this();
    const auto eat = [=, view = Engine::Ref<UnitView>(unit)](bool isActive) {
        for (const Data::ParamEffect& effect : row->usage)
            if (isActive && eater->Items().Contains(item))
                eater->SetGenerator(effect.param, item->Name(), effect.value * 3600 / seconds, false);
            else
                eater->RemoveGenerator(effect.param, item->Name());
        if (!isActive)
            view ? view->TakeItem(item) : eater->TakeItem(item);
    };
    action->isActive.OnChanged.AddListener(eater.get(), eat);
    if (action->isActive)
        eat(true);
}

ItemId* ItemConsumer::ChooseItem(const Controller::IItemsContainer& container) const {
    return container.Items().IsEmpty() ? nullptr : container.Items().begin()->first;
}

ItemId* FoodConsumer::ChooseItem(const Controller::IItemsContainer& container) const {
    return info->TryGetFood(container.Items());
}

void ItemConsumer::Describe(Engine::Description<ItemConsumer>& d) {
    d.Bases<Component>();
    d.Authored<&ItemConsumer::durationParamId>();
    d.Injected(&ItemConsumer::location, &ItemConsumer::itemsInfo);
}

void FoodConsumer::Describe(Engine::Description<FoodConsumer>& d) {
    d.Bases<ItemConsumer>();
    d.Injected(&FoodConsumer::info);
}

} // namespace Game::View
