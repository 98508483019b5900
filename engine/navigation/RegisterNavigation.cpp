#include "engine/navigation/RegisterNavigation.h"

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavArea.h"
#include "engine/scene/ObjectKeys.h"
#include "engine/scene/RegisterScene.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// "floor": [4, 6] lays a floor of that width and depth around the object, at its height.
// "obstacle": [1, 2] keeps units off such a piece of the floor it stands on.
template <class T>
static void AddBox(SceneObject& object, const Json& value) {
    constexpr bool IsFloor = std::same_as<T, NavSurface>;
    constexpr float Height = IsFloor ? 0 : 1;
    Vector2 size;
    ReadValue(size, value);
    object.GetOrAdd<T>().boxes.push_back({{0, Height / 2, 0}, {size.x, Height, size.y}});
}

void RegisterNavigation() {
    RegisterScene();
    Class::Register<NavSurface, NavObstacle, NavAgent>();
    ObjectKeys::Register("floor", AddBox<NavSurface>);
    ObjectKeys::Register("obstacle", AddBox<NavObstacle>);
}

} // namespace Engine
