/*
 * Checks a new item against the location's capacity for it, and tells listeners only about changes
 * that the record has really taken.
 */
#include "Game/Controller/Items/ItemsController.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/Data/Items/ItemsRecord.h"

namespace Game::Controller {

bool ItemsController::Add(Data::ItemId& item) {
    const Data::ItemsInfo::Row row = info.TryGet(&location.Id(), &item);
    const IParam* const capacity = row ? location.Params().TryGetParam(row->common.capacityParamId) : nullptr;
    // Without a row or a capacity parameter there is no limit. With a capacity of 5, the fifth
    // piece still gets in and the sixth doesn't.
    if (capacity && *capacity <= saved.Count(item))
        return false;
    saved.AddItem(item);
    OnItemAdded(&item);
    return true;
}

void ItemsController::Remove(Data::ItemId& item) {
    if (saved.RemoveItem(item))
        OnItemRemoved(&item);
}

} // namespace Game::Controller
