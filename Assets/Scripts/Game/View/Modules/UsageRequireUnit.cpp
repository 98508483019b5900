#include "Game/View/Modules/UsageRequireUnit.h"

#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/View/Modules/UsableModule.h"

namespace Game::View {

bool UsageRequireUnit::IsRequireUsageUnit() const {
    const auto* const usable = Object().Get<UsableModule>();
    if (!usable)
        return false;
    const auto actions = usable->Actions();
    return std::ranges::any_of(actions, [&](const auto& action) {
        const IActorView* const actor = action->ActorView();
        const auto* const unit = actor ? actor->Unit() : nullptr;
        return unit && unit->Info().IsWithin(*requiredActorsGroup);
    });
}

void UsageRequireUnit::Describe(Engine::Description<UsageRequireUnit>& d) {
    d.Bases<Component>();
    d.Authored<&UsageRequireUnit::requiredActorsGroup>();
}

} // namespace Game::View
