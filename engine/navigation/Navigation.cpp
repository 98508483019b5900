#include "engine/navigation/Navigation.h"

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavArea.h"
#include "engine/runtime/Program.h"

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

// Everybody keeps to the right, and more so when somebody is near. Who go the same way go side by side.
float Navigation::WantedLean(size_t number) const {
    constexpr float Near = 0.7f, Usual = 0.12f, Passing = 0.22f, Widest = 0.36f;
    const NavAgent& agent = *agents[number];
    const Vector3 from = agent.position;
    bool isPassing = false;
    int others = 0, toTheRight = 0;
    for (int x = int(std::floor(from.x - Near)); float(x) < from.x + Near; ++x)
        for (int z = int(std::floor(from.z - Near)); float(z) < from.z + Near; ++z)
            for (int i = cells[Cell(x, z)]; i >= 0; i = nextInCell[size_t(i)]) {
                const NavAgent& other = *agents[size_t(i)];
                const Vector3 way = other.position - from;
                if (&other == &agent || Dot(way, way) >= Near * Near)
                    continue;
                isPassing = true;
                if (Dot(other.velocity, agent.velocity) > 0) {
                    ++others;
                    toTheRight += size_t(i) < number;
                }
            }
    if (others > 0)
        return Widest - 2 * Widest * float(toTheRight) / float(others);
    return isPassing ? Passing : Usual;
}

} // namespace Engine
