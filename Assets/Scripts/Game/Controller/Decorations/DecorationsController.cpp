#include "Game/Controller/Decorations/DecorationsController.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Decorations/DecorationsInfo.h"
#include "Game/Data/Decorations/DecorationsRecord.h"

#include <algorithm>

namespace Game::Controller {

using Data::DecorationGroupInfo;

ModuleController* DecorationsController::Improvable(const DecorationGroupInfo& group) const {
    return location.TryGet({group.improvableModuleId, 0});
}

bool DecorationsController::IsAvailable(const DecorationGroupInfo& group, int position) const {
    ModuleController* const module = Improvable(group);
    return module && position < module->Level();
}

int DecorationsController::CountAvailable() const {
    int count = 0;
    for (const DecorationGroupInfo& group : Info().TryGet(&location.Id()))
        for (const Data::DecorationCollection* const collection : group.collection)
            for (int position = 0; position < int(collection->decorsInfo.size()); position++)
                count += IsAvailable(group, position);
    return count;
}

bool DecorationsController::IsNew(const DecorationGroupInfo& group, const Data::DecorationInfo& decoration,
                                  int position) const {
    return IsAvailable(group, position) && !Slot().DecorBadges().Contains(decoration.id->Name());
}

bool DecorationsController::HasNews(const DecorationGroupInfo& group) const {
    return std::ranges::any_of(group.collection, [&](const Data::DecorationCollection* collection) {
        const auto& all = collection->decorsInfo;
        return std::ranges::any_of(all, [&](const auto& each) { return IsNew(group, each, int(&each - &all[0])); });
    });
}

} // namespace Game::Controller
