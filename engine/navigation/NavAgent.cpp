#include "engine/navigation/NavAgent.h"

#include "engine/navigation/Navigation.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/ValueTypes.h"
#include "engine/scene/References.h"

namespace Engine {

// Nearer to the mesh than this counts as standing on it: who worked at a stove takes no detour to its edge.
constexpr float OnMesh = 0.2f;

void NavAgent::Go(Vector3 to) {
    destination = to;
    isPending = IsActive();
    sentInFrame = FrameLoop::Current().Frame();
}

void NavAgent::Follow(NavPath newPath) {
    isPending = false;
    path = std::move(newPath);
    next = 0;
    if (path.corners.empty())
        return;
    destination = path.corners.back();
    // Somebody in a bed first gets up; others stand on the first corner already.
    if ((path.corners[0] - Position()).Length() < OnMesh)
        next = 1;
    behind = 0;
    for (size_t i = next + 1; i < path.corners.size(); ++i)
        behind += (path.corners[i] - path.corners[i - 1]).Length();
    isTurned = false;
}

void NavAgent::Stop() {
    isPending = false;
    path = {};
    next = 0;
    pace = 0;
    velocity = {};
}

void NavAgent::Warp(Vector3 to) {
    Stop();
    position = destination = to;
    Object().SetPosition(to);
}

float NavAgent::RemainingDistance() const {
    return HasPath() ? (path.corners[next] - Position()).Length() + behind : 0;
}

NavPath NavAgent::Path() const {
    NavPath rest{.complete = path.complete};
    if (!HasPath())
        return rest;
    rest.corners.push_back(Position());
    rest.corners.insert(rest.corners.end(), path.corners.begin() + ptrdiff_t(next), path.corners.end());
    return rest;
}

NavPath NavAgent::FindPath(Vector3 to) const {
    return Navigation::Current().Mesh().Path(Position(), to);
}

Vector3 NavAgent::Position() const {
    return movesObject ? Object().Position() : position;
}

void NavAgent::OnCreate() {
    if (body)
        bodyPlace = body->LocalPosition();
}

void NavAgent::OnEnable() {
    position = destination = Object().Position();
    navigation = &Navigation::Current();
    navigation->Add(*this);
}

void NavAgent::OnDisable() {
    Stop();
    lean = 0;
    if (body)
        body->SetLocalPosition(bodyPlace);
    if (navigation)
        navigation->Remove(*this);
}

void NavAgent::Step(float seconds) {
    const Vector3 start = position = Position();
    if (pause > 0) {
        pause -= seconds;
        isPending |= pause <= 0 && HasPath(); // he may have got up on another side of his bed
        velocity = {};
        pace = 0;
        return;
    }
    if (isPending && FrameLoop::Current().Frame() > sentInFrame) {
        const Vector3 asked = destination;
        Follow(FindPath(asked));
        destination = asked;
    }
    if (!HasPath()) {
        velocity = {};
        pace = 0;
        return;
    }
    if (seconds <= 0)
        return;
    // Who stands on the floor turns before he sets out, and who is called back stops first: nobody walks backwards.
    constexpr float WideTurn = 60, AboutTurn = 100;
    const float turnLeft = Turn(seconds);
    if (next > 0 && turnLeft > (pace == 0 ? WideTurn : AboutTurn)) {
        velocity = {};
        pace = 0;
        return;
    }
    const float left = std::max(RemainingDistance() - stoppingDistance, 0.0f);
    // Slows down in time to stand still at the end, but never creeps.
    const float wanted = std::max(std::min(speed, std::sqrt(2 * acceleration * left)), speed * 0.1f);
    const float change = acceleration * seconds;
    pace = std::clamp(wanted, pace - change, pace + change);
    const bool arrives = pace * seconds >= left;
    // The last step goes to the very end, whatever sums of lengths say.
    Walk(!arrives ? pace * seconds : stoppingDistance > 0 ? left : std::numeric_limits<float>::infinity());
    velocity = (position - start) / seconds;
    if (movesObject)
        Object().SetPosition(position);
    if (arrives) {
        next = path.corners.size();
        pace = 0;
    }
}

// Along the corners; one step may pass several.
void NavAgent::Walk(float distance) {
    while (HasPath()) {
        const Vector3 way = path.corners[next] - position;
        const float length = way.Length();
        if (distance < length) {
            position += way * (distance / length);
            return;
        }
        position = path.corners[next];
        distance -= length;
        isTurned = false;
        if (++next < path.corners.size())
            behind -= (path.corners[next] - position).Length();
    }
}

float NavAgent::Turn(float seconds) {
    if (isTurned || !turnsObject)
        return 0;
    const Vector3 way = path.corners[next] - position;
    if (way.x == 0 && way.z == 0)
        return 0;
    const Quaternion rotation = Object().Rotation();
    const float now = 2 * std::atan2(rotation.y, rotation.w) / Radians;
    const float whole = std::remainder(std::atan2(way.x, way.z) / Radians - now, 360.0f);
    const float part = std::clamp(whole, -angularSpeed * seconds, angularSpeed * seconds);
    isTurned = part == whole;
    Object().SetRotation(Quaternion::About({0, 1, 0}, now + part));
    return std::abs(whole - part);
}

void NavAgent::Lean(float seconds) {
    constexpr float Speed = 0.8f; // metres a second
    const float wanted = wantedLean * std::min(RemainingDistance(), 1.0f);
    if (wanted == lean || !body)
        return;
    lean = std::clamp(wanted, lean - Speed * seconds, lean + Speed * seconds);
    body->SetLocalPosition(bodyPlace + Vector3{lean, 0, 0});
}

void NavAgent::Describe(Description<NavAgent>& d) {
    d.Bases<Component>();
    d.Authored<&NavAgent::speed, &NavAgent::acceleration, &NavAgent::angularSpeed, &NavAgent::radius,
               &NavAgent::stoppingDistance, &NavAgent::body>();
}

} // namespace Engine
