// What scopes cost: finding an object, and a child scope with a new object in it.
#include "engine/runtime/Program.h"
#include "engine/runtime/Scope.h"

#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

struct Place {
    virtual ~Place() = default;
};
struct Kitchen : Trackable, Place {};
struct Cook : Trackable {
    // Needs something from two scopes: the benchmark below has the kitchen in the outer one and
    // the number in the child.
    Cook(Kitchen& kitchen, int number) : kitchen(kitchen), number(number) {}
    Kitchen& kitchen;
    int number;
};

void FindInTheSameScope(benchmark::State& state) {
    const Program program;
    Scope scope;
    scope.Single<Kitchen>();
    for (auto _ : state)
        benchmark::DoNotOptimize(&scope.Get<Kitchen>());
}
BENCHMARK(FindInTheSameScope);

void FindAnInterfaceTwoScopesOut(benchmark::State& state) {
    const Program program;
    Scope outer;
    // Registered under Place as well, which is the type that the benchmark asks for.
    outer.Single<Kitchen, Place>();
    // Each scope points to the one outside it, so the outer ones are declared first and go last.
    Scope middle(&outer);
    Scope inner(&middle);
    // A value in each of the two inner scopes, so that the search has to pass scopes that hold
    // something else.
    middle.Value(1);
    inner.Value(2);
    for (auto _ : state)
        benchmark::DoNotOptimize(&inner.Get<Place>());
}
BENCHMARK(FindAnInterfaceTwoScopesOut);

void MakeAnObjectInAChildScope(benchmark::State& state) {
    const Program program;
    Scope scope;
    scope.Single<Kitchen>();
    for (auto _ : state) {
        // Making and dropping the child scope is part of what is measured.
        Scope child(&scope);
        child.Value(3);
        benchmark::DoNotOptimize(child.MakeOne<Cook>());
    }
}
BENCHMARK(MakeAnObjectInAChildScope);

} // namespace
