// What a frame of components, a copied tree, a moved place and the triggers cost.
#include "engine/runtime/Program.h"
#include "engine/scene/Collider.h"
#include "engine/scene/RegisterScene.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "tests/ContentFolder.h"

#include <benchmark/benchmark.h>

#include <cmath>

namespace Engine {
namespace {

// Does next to nothing in its callbacks, so that the time is that of calling them.
struct Busy : Component {
    int count = 0;
    void OnPhysicsStep() override { count++; }
    void OnFrame() override { count++; }
    void OnLateFrame() override { count++; }
    static void Describe(Description<Busy>& d) {
        d.Bases<Component>();
        // Lets a template set the count, as the tree's file below does with 7.
        d.Both("count", &Busy::count);
    }
};

// A frame with one physics step: three callbacks for each of 2,000 components.
void FrameOf2000Components(benchmark::State& state) {
    Program program;
    SceneObject& root = Scenes::Current().Add("Bench").Root();
    for (int i = 0; i < 2000; i++)
        root.AddChild("busy").Add<Busy>();
    for (auto _ : state)
        program.Loop().Step(0.02);
    // An item is one component with its three callbacks, not a single call.
    state.SetItemsProcessed(state.iterations() * 2000);
}
BENCHMARK(FrameOf2000Components);

void CopyTreeOf20Objects(benchmark::State& state) {
    Program program;
    Class::Register<Component, Busy>();
    SceneObject& root = Scenes::Current().Add("Bench").Root();
    // With its 19 leaves this makes the 20 objects.
    SceneObject& tree = root.AddChild("tree");
    for (int i = 0; i < 19; i++)
        tree.AddChild("leaf").Add<Busy>();
    for (auto _ : state) {
        tree.Copy().Destroy();
        // Gives the loop a turn in every round for what Destroy may leave to it, so that copies
        // can't pile up. A step of 0 lets no time pass for the components.
        program.Loop().Step(0);
    }
}
BENCHMARK(CopyTreeOf20Objects);

// The same tree from its file.
void MakeTemplateOf20Objects(benchmark::State& state) {
    const ContentFolder folder;
    // The repeat makes 19 leaves under the tree's own object, as many as in the copied tree.
    folder.Write("Templates/Tree.json",
                 R"({"kids": [{"name": "leaf", "at": [1, 2, 3], "Busy": {"count": 7}, "repeat": {"n": 19}}]})");
    Program program(folder.Options());
    RegisterScene();
    // The file names Busy, so the class must be known before the template is made.
    Class::Register<Busy>();
    SceneObject& root = Scenes::Current().Add("Bench").Root();
    for (auto _ : state) {
        Template("Tree").Make(root).Destroy();
        program.Loop().Step(0);
    }
}
BENCHMARK(MakeTemplateOf20Objects);

void WorldPlaceFourDeep(benchmark::State& state) {
    Program program;
    SceneObject& top = Scenes::Current().Add("Bench").Root().AddChild("top");
    SceneObject& low = top.AddChild("a").AddChild("b").AddChild("c");
    float x = 0;
    for (auto _ : state) {
        // Moves the top in each round, so that the place of the lowest object has to be worked out
        // anew through its parents.
        top.SetLocalPosition({x += 1, 0, 0});
        benchmark::DoNotOptimize(low.World());
    }
}
BENCHMARK(WorldPlaceFourDeep);

// 500 walking bodies among 100 triggers, for one physics step.
void TriggersWith500Bodies(benchmark::State& state) {
    Program program;
    SceneObject& root = Scenes::Current().Add("Bench").Root();
    std::vector<SceneObject*> bodies;
    // Every sixth object is a trigger, which makes 100 of 600; the other 500 are bodies. They
    // stand 2 apart in rows of 25: number 26 is at x = 2, z = 2.
    for (int i = 0; i < 600; i++) {
        SceneObject& object = root.AddChild("body");
        object.SetLocalPosition({float(i % 25) * 2, 0, float(i / 25) * 2});
        object.Add<Collider>().SetKind(i % 6 ? ColliderKind::Body : ColliderKind::Trigger);
        if (i % 6)
            bodies.push_back(&object);
    }
    float time = 0;
    for (auto _ : state) {
        // Time goes on as fast as the steps do. The small moves add up to a closed path, about 2
        // to one side in x and half a unit to either side in z, so the bodies keep moving between
        // their neighbours without drifting away.
        time += 0.02f;
        for (SceneObject* const body : bodies)
            body->SetLocalPosition(body->LocalPosition() + Vector3{std::sin(time) * 0.02f, 0, 0.01f * std::cos(time)});
        program.Loop().Step(0.02);
    }
}
BENCHMARK(TriggersWith500Bodies);

} // namespace
} // namespace Engine
