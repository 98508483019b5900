// The navigation of all open scenes: their common mesh, and the agents that walk on it.
#pragma once

#include "engine/navigation/NavMesh.h"
#include "engine/runtime/Lifetime.h"

#include <array>
#include <future>

namespace Engine {

class NavAgent;
class NavArea;

class Navigation : public Trackable {
public:
    static Navigation& Current();
    Navigation();

    // Baked when it is first asked for after floors have changed. Obstacles that come or go are on it within a tenth of
    // a second: they are baked beside the game, which takes as long as two frames.
    const NavMesh& Mesh();

private:
    friend class NavAgent;
    friend class NavArea;

    void Add(const NavArea& area);
    void Remove(const NavArea& area);
    void Add(NavAgent& agent);
    void Remove(NavAgent& agent);

    void Outdate(const NavArea& area);
    std::future<std::unique_ptr<NavMesh>> StartBaking(std::launch how) const;
    void RenewMesh();
    void FindWaysAgain();
    void MoveAgents();
    void LeanAside();
    // In metres to the right, for the agent of that number.
    float WantedLean(size_t number) const;
    static size_t Cell(int x, int z);

    std::vector<const NavArea*> areas;
    std::unique_ptr<NavMesh> mesh;
    bool isOld = false; // some obstacles aren't on the mesh, nor on the one that is being baked
    std::future<std::unique_ptr<NavMesh>> baking;
    uint64_t takeOverFrame = 0; // always so many frames later, so that the same game runs the same way everywhere
    std::vector<NavAgent*> agents;
    // The agents in each square metre, found by a mix of its coordinates; chained by their number in `agents`.
    std::array<int, 1024> cells{};
    std::vector<int> nextInCell;
};

} // namespace Engine
