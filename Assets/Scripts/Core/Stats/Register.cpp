#include "Core/Stats/Conditions.h"
#include "Core/Stats/StatsController.h"

namespace Core {

void RegisterStats() {
    Engine::Class::Register<StatsInfo, StatsSlot, BooleanConstant, All, Any, StatRelation>();
}

} // namespace Core
