// The navigation of all open scenes: their common mesh, and the agents that walk on it.
#pragma once

#include "engine/navigation/NavMesh.h"
#include "engine/runtime/Lifetime.h"

#include <array>

namespace Engine {

class NavAgent;
class NavArea;

class Navigation : public Trackable {
public:
    static Navigation& Current();
    Navigation();

    // Baked when it is first asked for after floors or obstacles have changed.
    const NavMesh& Mesh();

private:
    friend class NavAgent;
    friend class NavArea;

    void Add(const NavArea& area);
    void Remove(const NavArea& area);
    void Add(NavAgent& agent);
    void Remove(NavAgent& agent);

    void MoveAgents();
    void LeanAside();
    // In metres to the right, for the agent of that number.
    float WantedLean(size_t number) const;
    static size_t Cell(int x, int z);

    std::vector<const NavArea*> areas;
    std::unique_ptr<NavMesh> mesh;
    std::vector<NavAgent*> agents;
    // The agents in each square metre, found by a mix of its coordinates; chained by their number in `agents`.
    std::array<int, 1024> cells{};
    std::vector<int> nextInCell;
};

} // namespace Engine
