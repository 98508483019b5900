#include "Game/View/Analytics/LocationAnalytics.h"
#include "Game/View/Analytics/MergeAnalytics.h"
#include "Game/View/Analytics/MoneyParamAnalytics.h"
#include "Game/View/Analytics/QuestsAnalytics.h"
#include "Game/View/Analytics/UnitsStaffChangeAnalytics.h"

namespace Game::View {

using Engine::Class;

void RegisterAnalytics() {
    Class::Register<LocationAnalytics, MergeAnalytics, MoneyParamAnalytics, QuestsAnalytics,
                    UnitsStaffChangeAnalytics>();
}

} // namespace Game::View
