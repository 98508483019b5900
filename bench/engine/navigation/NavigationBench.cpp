/*
 * Builds a furnished house and measures three things in it: making the navigation mesh, finding
 * one path, and a frame with many walking agents. Each benchmark makes its own House, which brings
 * the program, the scene and the random numbers. The numbers start from a fixed seed, so the same
 * rooms and the same sequence of places come up in every run. The mesh is taken from
 * Navigation::Current(), so the House has to exist first and outlive its use.
 */
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavArea.h"
#include "engine/navigation/Navigation.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Scene.h"

#include <benchmark/benchmark.h>
#include <random>

using namespace Engine;

namespace {

// A house of 40 x 60 m with 30 rooms, their doors and some furniture.
struct House {
    House() {
        SceneObject& object = scene.Root().AddChild("House");
        // Off while the floor and the boxes are filled in, so that the house joins in with its
        // lists complete.
        object.SetActive(false);
        object.Add<NavSurface>().boxes = {{{0, -0.1f, 0}, {40, 0.2f, 60}}};
        auto& boxes = object.Add<NavObstacle>().boxes;
        // Five steps in x (-20 to 12) and six in z (-30 to 20) give the 30 rooms of 8 x 10 m.
        for (float x = -20; x < 20; x += 8)
            for (float z = -30; z < 30; z += 10) {
                // Boxes are given by centre and size: this wall goes from x to x + 6.8 and leaves
                // 1.2 m for a door before the next room at x + 8. The one below does the same in
                // z, with 8.8 of 10 m.
                boxes.push_back({{x + 3.4f, 1, z}, {6.8f, 2, 0.2f}});
                boxes.push_back({{x, 1, z + 4.4f}, {0.2f, 2, 8.8f}});
                for (int i = 0; i < 8; ++i)
                    boxes.push_back({{x + 1 + Chance() * 6, 0.5f, z + 1 + Chance() * 8}, {1, 1, 0.5f}, Chance() * 90});
            }
        object.SetActive(true);
    }
    // From 0 to 0.999 in steps of a thousandth, never 1.
    float Chance() { return float(random() % 1000) / 1000; }
    // Anywhere on the floor, which may be within a wall or a piece of furniture.
    Vector3 Place() { return {Chance() * 40 - 20, 0, Chance() * 60 - 30}; }

    // Must stay before the scene, which is made in it.
    Program program;
    Scene& scene = Scenes::Current().Add("Bench");
    std::mt19937 random{1};
};

void Bake(benchmark::State& state) {
    House house;
    SceneObject& object = *house.scene.Root().Children()[0];
    for (auto _ : state) {
        object.SetActive(false); // with its floor
        object.SetActive(true);
        // Asking for the mesh in each round counts the baking whether it is done at the switch or
        // only on demand.
        benchmark::DoNotOptimize(&Navigation::Current().Mesh());
    }
}
BENCHMARK(Bake)->Unit(benchmark::kMillisecond);

void FindPath(benchmark::State& state) {
    House house;
    const NavMesh& mesh = Navigation::Current().Mesh();
    for (auto _ : state)
        benchmark::DoNotOptimize(mesh.Path(house.Place(), house.Place()));
}
BENCHMARK(FindPath)->Unit(benchmark::kMicrosecond);

// A frame in which that many agents walk to and fro, with rests of 5 s.
void Walk(benchmark::State& state) {
    House house;
    struct Walker {
        NavAgent* agent;
        double rest;
    };
    std::vector<Walker> walkers;
    for (int i = 0; i < state.range(0); ++i) {
        SceneObject& object = house.scene.Root().AddChild("Walker");
        // A random place can lie in furniture, so the agent is put on the nearest point of the
        // mesh.
        object.SetPosition(*Navigation::Current().Mesh().Nearest(house.Place()));
        SceneObject& body = object.AddChild("Body");
        NavAgent& agent = object.Add<NavAgent>();
        agent.body = &body;
        // First rests of 0 to 10 s spread the departures, so that the agents don't all ask for a
        // path in the same frame.
        walkers.push_back({&agent, house.Chance() * 10});
    }
    for (auto _ : state) {
        house.program.Loop().Step(1.0 / 60);
        // The rest runs down only while an agent has no path and waits for none, because the
        // conditions are checked from left to right. 5 s are about 300 of these frames.
        for (auto& [agent, rest] : walkers)
            if (!agent->HasPath() && !agent->IsPathPending() && (rest -= 1.0 / 60) < 0) {
                agent->Go(house.Place());
                rest = 5;
            }
    }
}
BENCHMARK(Walk)->Arg(100)->Arg(500)->Unit(benchmark::kMicrosecond);

} // namespace
