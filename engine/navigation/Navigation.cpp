#include "engine/navigation/Navigation.h"

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavArea.h"
#include "engine/runtime/Program.h"

#include <algorithm>

namespace Engine {

Navigation& Navigation::Current() {
    return Program::Part<Navigation>();
}

Navigation::Navigation() {
    // Before the updates, so that whoever waits for an arrival hears of it in the same frame.
    FrameLoop::Current().On(Phase::PreUpdate).AddListener(this, &Navigation::MoveAgents);
}

const NavMesh& Navigation::Mesh() {
    if (!mesh) {
        baking = {};
        isOld = false;
        mesh = StartBaking(std::launch::deferred).get();
    }
    return *mesh;
}

std::future<std::unique_ptr<NavMesh>> Navigation::StartBaking(std::launch how) const {
    std::vector<NavBox> floors, obstacles;
    for (const NavArea* area : areas) {
        auto& boxes = dynamic_cast<const NavSurface*>(area) ? floors : obstacles;
        for (const NavBox& box : area->BoxesInWorld())
            boxes.push_back(box);
    }
    return std::async(how, [floors = std::move(floors), obstacles = std::move(obstacles)] {
        return std::make_unique<NavMesh>(floors, obstacles);
    });
}

void Navigation::Outdate(const NavArea& area) {
    if (dynamic_cast<const NavSurface*>(&area))
        mesh.reset();
    isOld = true;
}

void Navigation::RenewMesh() {
    constexpr uint64_t FramesToBake = 6;
    const uint64_t frame = FrameLoop::Current().Frame();
    if (!mesh)
        return;
    if (baking.valid() && frame >= takeOverFrame) {
        mesh = baking.get();
        FindWaysAgain();
    }
    if (isOld && !baking.valid()) {
        isOld = false;
        baking = StartBaking(std::launch::async);
        takeOverFrame = frame + FramesToBake;
    }
}

// Where something was built or torn down, everybody under way looks for the way again.
void Navigation::FindWaysAgain() {
    for (NavAgent* agent : agents)
        agent->isPending |= agent->HasPath();
}

void Navigation::Add(const NavArea& area) {
    areas.push_back(&area);
    Outdate(area);
}

void Navigation::Remove(const NavArea& area) {
    std::erase(areas, &area);
    Outdate(area);
}

void Navigation::Add(NavAgent& agent) {
    agents.push_back(&agent);
}

void Navigation::Remove(NavAgent& agent) {
    std::erase(agents, &agent);
}

void Navigation::MoveAgents() {
    const float seconds = float(FrameLoop::Current().Delta(Clock::Scaled));
    RenewMesh();
    if (!mesh && !areas.empty())
        FindWaysAgain();
    for (NavAgent* agent : agents)
        agent->Step(seconds);
    LeanAside();
    for (NavAgent* agent : agents)
        agent->Lean(seconds);
}

size_t Navigation::Cell(int x, int z) {
    return size_t(uint32_t(x) * 73856093u ^ uint32_t(z) * 19349663u) % std::tuple_size_v<decltype(cells)>;
}

// A quarter looks around in each frame.
void Navigation::LeanAside() {
    cells.fill(-1);
    nextInCell.resize(agents.size());
    for (size_t i = 0; i < agents.size(); ++i) {
        int& first = cells[Cell(int(std::floor(agents[i]->position.x)), int(std::floor(agents[i]->position.z)))];
        nextInCell[i] = std::exchange(first, int(i));
    }
    for (size_t i = FrameLoop::Current().Frame() % 4; i < agents.size(); i += 4)
        if (agents[i]->HasPath())
            agents[i]->wantedLean = WantedLean(i);
}

constexpr float FarToTheRight = 0.15f, Farthest = 0.45f;

// How far aside somebody has to lean so as not to touch another one, who stands in his way or comes towards him: then
// each does half of it. He passes him on the right, unless the other one is far on that side himself.
static float LeanToPass(float side, bool isComing) {
    constexpr float Room = 0.7f;
    if (std::abs(side) >= Room)
        return 0;
    return (side > FarToTheRight ? side - Room : side + Room) * (isComing ? 0.5f : 1);
}

// Two abreast share the room: one passes as far off as he can, the other one midway, or on the other side.
static float LeanToPassAbreast(float side, float lean, bool isOuter) {
    const float farOff = std::copysign(Farthest, lean);
    return isOuter ? farOff : std::abs(side) < FarToTheRight ? -farOff : (farOff + side) / 2;
}

// Everybody keeps to the right, and makes room in time for others. Who go the same way go side by side.
float Navigation::WantedLean(size_t number) const {
    constexpr float Near = 0.7f, Ahead = 0.8f, Sight = 1.2f, Usual = 0.12f, Widest = 0.36f, Hardly = 0.02f;
    const NavAgent& agent = *agents[number];
    const float speed = agent.velocity.Length();
    if (speed <= 0)
        return Usual;
    const Vector3 forward = agent.velocity * (1 / speed), right{forward.z, 0, -forward.x};
    const Vector3 middle = agent.position + forward * Ahead;
    float passing = 0, passed = 0; // how far he leans, and on which side the other one is by then
    int others = 0, toTheRight = 0;
    for (int x = int(std::floor(middle.x - Sight)); float(x) < middle.x + Sight; ++x)
        for (int z = int(std::floor(middle.z - Sight)); float(z) < middle.z + Sight; ++z)
            for (int i = cells[Cell(x, z)]; i >= 0; i = nextInCell[size_t(i)]) {
                const NavAgent& other = *agents[size_t(i)];
                const Vector3 way = other.position - agent.position;
                const float pace = Dot(other.velocity, forward);
                if (&other == &agent || (other.position - middle).Length() > Sight)
                    continue;
                if (pace <= 0) {
                    const float side = Dot(way, right), lean = LeanToPass(side, pace < 0);
                    if (std::abs(lean) > std::abs(passing)) {
                        passing = lean;
                        passed = pace < 0 ? side - lean : side;
                    }
                } else if (way.Length() < Near) {
                    // Whoever is on one side stays there; of two in the same place the older one goes right.
                    const Vector3 both = agent.velocity + other.velocity;
                    const float side = Dot(way, {both.z, 0, -both.x}) / both.Length() + other.lean - agent.lean;
                    ++others;
                    toTheRight += std::abs(side) > Hardly ? side > 0 : size_t(i) < number;
                }
            }
    const float abreast = others > 0 ? Widest - 2 * Widest * float(toTheRight) / float(others) : Usual;
    if (passing == 0)
        return abreast;
    return others > 0 ? LeanToPassAbreast(passed, passing, abreast * passing > 0)
                      : std::clamp(passing, -Farthest, Farthest);
}

} // namespace Engine
