#include "Game/View/Modules/ModuleViewEntity.h"

#include "engine/navigation/Navigation.h"
#include "engine/runtime/Random.h"
#include "packages/helpers/Utils/Const.h"

namespace Game::View {

using Engine::Vector2;
using Engine::Vector3;

namespace {

constexpr float Height = 0.25f;
constexpr float UsedFloor = Korvane::Helpers::Const::GoldenInv; // of each half of it, so that nobody stands in a wall
constexpr float LongestDetour = Engine::Pi;

// Every point of the disc is as likely as any other.
Vector2 RandomInUnitCircle() {
    const float angle = Engine::Random::Range(0.f, 2 * Engine::Pi);
    return Vector2{std::cos(angle), std::sin(angle)} * std::sqrt(Engine::Random::Value());
}

// The point itself, or the nearest one to its own side from which the centre isn't a long way off.
Vector3 MakeReachable(const Engine::NavMesh& mesh, Vector3 point, Vector3 center) {
    const Engine::NavPath path = mesh.Path(point, center);
    if (path.complete && path.Length() <= LongestDetour * (center - point).Length())
        return point;
    const auto edge = mesh.Obstacle(center, point);
    return edge ? (center + *edge) / 2 : center;
}

} // namespace

Engine::Bounds ModuleViewEntity::LocalBounds() const {
    const Vector2 center = rect.Center();
    return {{center.x, Height / 2, center.y}, {rect.width / 2, Height / 2, rect.height / 2}};
}

Vector3 ModuleViewEntity::GetFreeFloorPoint(Space space) const {
    const Vector2 center = rect.Center();
    const Vector2 place = center + RandomInUnitCircle() * rect.Size() * (UsedFloor / 2);
    const Engine::Transform& world = Object().World();
    const Engine::NavMesh& mesh = Engine::Navigation::Current().Mesh();
    const auto onMesh = [&](Vector2 floor) {
        const Vector3 point = world.Point({floor.x, 0, floor.y});
        return mesh.Nearest(point).value_or(point);
    };
    const Vector3 point = MakeReachable(mesh, onMesh(place), onMesh(center));
    return space == Space::World ? point : world.InversePoint(point);
}

void ModuleViewEntity::Describe(Engine::Description<ModuleViewEntity>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleViewEntity::id, &ModuleViewEntity::rect>();
}

} // namespace Game::View
