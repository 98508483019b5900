#include "Game/Data/Units/CareInfos.h"
#include "Game/Data/Units/IntentsInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "Game/Data/Units/VisitingInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterUnits() {
    Class::Register<UnitsInfo, IntentsInfo, VisitingInfo, RecoveryInfo, InfirmaryInfo, IsolatorInfo, FoodInfo>();
}

} // namespace Game::Data
