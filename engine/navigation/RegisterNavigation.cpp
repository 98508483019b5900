#include "engine/navigation/RegisterNavigation.h"

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavArea.h"

namespace Engine {

void RegisterNavigation() {
    Class::Register<NavSurface, NavObstacle, NavAgent>();
}

} // namespace Engine
