#include "engine/scene/Collider.h"

#include "engine/runtime/Program.h"
#include "engine/scene/ModelView.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

namespace Engine {

// All colliders at work. Triggers lie in a grid seen from above, in every cell that a body may stand in while it
// touches them; so a body only looks into the cell of its middle.
class Colliders : public Trackable {
public:
    static Colliders& Current() { return Program::Part<Colliders>(); }
    Colliders() { FrameLoop::Current().On(Phase::Physics).AddListener(this, &Colliders::Step); }

    void Add(Collider& collider) {
        all.push_back(&collider);
        collider.isAtWork = isGridOld = true;
    }
    void Remove(Collider& collider) {
        std::erase(all, &collider);
        collider.isAtWork = false;
        isGridOld = true;
        while (!collider.touched.empty())
            Separate(collider, *collider.touched.back());
    }

    std::vector<Collider*> all;

private:
    static constexpr float CellSize = 3;
    struct Cell {
        int x, z;
        bool operator==(const Cell&) const = default;
    };
    struct CellHash {
        size_t operator()(const Cell& cell) const { return size_t(cell.x) * 73856093u ^ size_t(cell.z) * 19349663u; }
    };
    static Cell CellOf(float x, float z) { return {int(std::floor(x / CellSize)), int(std::floor(z / CellSize))}; }
    static Vector3 CenterOf(const Collider& collider) { return collider.Object().World().Point(collider.center); }
    // Half its longest way across, seen from above.
    static float ReachOf(const Collider& collider) {
        const Vector3 size = collider.size * collider.Object().Scale();
        return std::sqrt(size.x * size.x + size.z * size.z) / 2;
    }

    void Step() {
        UpdateGrid();
        // Listeners may switch colliders on and off.
        const std::vector<Collider*> now = all;
        for (Collider* const body : now)
            if (body->kind == ColliderKind::Body && body->isAtWork)
                Test(*body);
    }

    void UpdateGrid() {
        std::vector<std::pair<const Collider*, Transform>> present;
        float reach = 0;
        for (const Collider* const collider : all)
            if (collider->kind == ColliderKind::Trigger)
                present.emplace_back(collider, collider->Object().World());
            else if (collider->kind == ColliderKind::Body)
                reach = std::max(reach, ReachOf(*collider));
        if (!isGridOld && present == triggers && reach <= bodyReach)
            return;
        isGridOld = false;
        triggers = std::move(present);
        bodyReach = reach;
        grid.clear();
        for (Collider* const trigger : all) {
            if (trigger->kind != ColliderKind::Trigger)
                continue;
            const Vector3 center = CenterOf(*trigger);
            const float away = ReachOf(*trigger) + bodyReach;
            const Cell first = CellOf(center.x - away, center.z - away);
            const Cell last = CellOf(center.x + away, center.z + away);
            for (int x = first.x; x <= last.x; x++)
                for (int z = first.z; z <= last.z; z++)
                    grid[{x, z}].push_back(trigger);
        }
    }

    void Test(Collider& body) {
        const Vector3 center = CenterOf(body);
        const auto near = grid.find(CellOf(center.x, center.z));
        std::vector<Collider*> inside;
        if (near != grid.end())
            std::ranges::copy_if(near->second, std::back_inserter(inside),
                                 [&](const Collider* trigger) { return trigger->Touches(body); });
        if (inside == body.touched)
            return;
        for (Collider* const trigger : std::vector(body.touched))
            if (!std::ranges::count(inside, trigger))
                Separate(body, *trigger);
        for (Collider* const trigger : inside)
            if (!std::ranges::count(body.touched, trigger) && body.isAtWork && trigger->isAtWork) {
                body.touched.push_back(trigger);
                trigger->touched.push_back(&body);
                Tell(*trigger, &TriggerListener::OnTriggerEnter, body);
            }
    }

    static void Separate(Collider& one, Collider& other) {
        if (!std::erase(one.touched, &other))
            return;
        std::erase(other.touched, &one);
        const bool isTrigger = one.kind == ColliderKind::Trigger;
        Tell(isTrigger ? one : other, &TriggerListener::OnTriggerExit, isTrigger ? other : one);
    }

    static void Tell(Collider& trigger, void (TriggerListener::*what)(Collider&), Collider& body) {
        for (TriggerListener* const listener : trigger.Object().GetAll<TriggerListener>())
            try {
                (listener->*what)(body);
            } catch (const std::exception& failure) {
                Log::Exception(failure, trigger.Object().Path());
            }
    }

    std::unordered_map<Cell, std::vector<Collider*>, CellHash> grid;
    std::vector<std::pair<const Collider*, Transform>> triggers; // as they stood when the grid was made
    float bodyReach = 0;
    bool isGridOld = true;
};

void Collider::SetKind(ColliderKind newKind) {
    const bool wasAtWork = isAtWork;
    if (wasAtWork)
        OnDisable();
    kind = newKind;
    if (wasAtWork)
        OnEnable();
}

void Collider::OnEnable() {
    Colliders::Current().Add(*this);
}

void Collider::OnDisable() {
    Colliders::Current().Remove(*this);
}

// The body counts as an upright cylinder.
bool Collider::Touches(const Collider& body) const {
    const Transform& place = Object().World();
    const Vector3 half = size * place.scale / 2;
    const Transform& bodyPlace = body.Object().World();
    const Vector3 bodySize = body.size * bodyPlace.scale;
    const Vector3 away = place.InverseDirection(bodyPlace.Point(body.center) - place.Point(center));
    if (std::abs(away.y) > half.y + bodySize.y / 2)
        return false;
    const float bodyRadius = bodySize.x / 2;
    if (isRound)
        return away.x * away.x + away.z * away.z <= (half.x + bodyRadius) * (half.x + bodyRadius);
    const Vector2 beyond{std::max(std::abs(away.x) - half.x, 0.0f), std::max(std::abs(away.z) - half.z, 0.0f)};
    return Dot(beyond, beyond) <= bodyRadius * bodyRadius;
}

Matrix Collider::PlaceForFingers() const {
    const Transform& world = Object().World();
    const Matrix place = Matrix::Place(world.position, world.rotation, world.scale);
    if (!figure || !figure->IsActive())
        return place;
    const Pose pose = figure->CurrentPose();
    return pose.size() > 1 ? figure->Place() * pose[1] : place;
}

std::optional<float> Collider::HitAt(Vector3 from, Vector3 direction) const {
    const Vector3 away = Object().Position() - from;
    const Vector3 beside = away - direction * (Dot(away, direction) / Dot(direction, direction));
    if (figure && beside.Length() > 2 * size.Length()) // posing him takes its time
        return std::nullopt;
    const Matrix place = PlaceForFingers();
    const auto along = [&](Vector3 v) {
        return Vector3{Dot(v, place.x) / Dot(place.x, place.x), Dot(v, place.y) / Dot(place.y, place.y),
                       Dot(v, place.z) / Dot(place.z, place.z)};
    };
    const Vector3 half = size / 2, start = along(from - place.Point(center)), way = along(direction);
    if (!std::isfinite(start.x + start.y + start.z))
        return std::nullopt; // it has no size yet
    float enter = 0, leave = INFINITY;
    const auto cross = [&](float in, float out) {
        enter = std::max(enter, in);
        leave = std::min(leave, out);
    };
    const auto crossSlab = [&](float at, float speed, float reach) {
        if (speed != 0)
            cross((-at - std::copysign(reach, speed)) / speed, (-at + std::copysign(reach, speed)) / speed);
        else if (std::abs(at) > reach)
            leave = -1;
    };
    crossSlab(start.y, way.y, half.y);
    const Vector2 at{start.x, start.z}, speed{way.x, way.z};
    if (isRound && speed != Vector2{}) {
        const float nearest = -Dot(at, speed) / Dot(speed, speed);
        const float beyond = half.x * half.x - Dot(at + speed * nearest, at + speed * nearest);
        const float inside = std::sqrt(std::max(beyond, 0.0f) / Dot(speed, speed));
        cross(beyond < 0 ? INFINITY : nearest - inside, nearest + inside);
    } else {
        crossSlab(start.x, way.x, half.x);
        crossSlab(start.z, way.z, half.z);
    }
    return enter <= leave ? std::optional(enter) : std::nullopt;
}

Collider* Collider::Hit(Vector3 from, Vector3 direction) {
    Collider* first = nullptr;
    float nearest = INFINITY;
    for (Collider* const collider : Colliders::Current().all) {
        if (collider->kind == ColliderKind::Trigger)
            continue;
        if (const std::optional<float> at = collider->HitAt(from, direction); at && *at < nearest) {
            nearest = *at;
            first = collider;
        }
    }
    return first;
}

void Collider::Describe(Description<Collider>& d) {
    d.Bases<Component>();
    d.Authored<&Collider::kind, &Collider::center, &Collider::size, &Collider::isRound, &Collider::figure>();
}

} // namespace Engine
