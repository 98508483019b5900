// What the core runtime costs: raising events, resuming waits, starting and cancelling tasks.
#include "engine/runtime/Program.h"

#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

struct Counter : Trackable {
    int64_t sum = 0;
    void Count(int value) { sum += value; }

    // Waits only as long as nobody steps the loop. StartAndCancel doesn't, so there the wait is
    // always cut short by Cancel.
    Task<> WaitForEver() { co_await Next(Phase::Late); }
    // Puts one waiting task into another, so that a cancel has two of them to end.
    Task<> WaitDeeper() { co_await WaitForEver(); }
    Task<> CountFrames() {
        while (true) {
            co_await Next(Phase::Update);
            sum++;
        }
    }
    Task<> CountRaises(Event<int>& event) {
        while (true) {
            const int value = co_await event.Next();
            sum += value;
        }
    }
    Task<int> Answer() { co_return 1; }
    // Runs the measured loop inside a coroutine. Answer returns without waiting, so the whole loop
    // is through before the call in AwaitWithoutWaiting comes back. An await that really waits
    // would let the benchmark return with its loop unfinished.
    Task<> CountAnswers(benchmark::State& state) {
        for (auto _ : state) {
            const int answer = co_await Answer();
            sum += answer;
        }
    }
};

void Raise(benchmark::State& state) {
    Event<int> event;
    // Keeps the listeners alive for as long as the event is raised.
    std::vector<std::shared_ptr<Counter>> counters;
    for (int i = 0; i < state.range(0); i++) {
        counters.push_back(Make<Counter>());
        event.AddListener(counters.back().get(), &Counter::Count);
    }
    for (auto _ : state) {
        event(1);
        // Makes the compiler treat the sums as read, so that it can't fold or drop the additions.
        benchmark::ClobberMemory();
    }
}
BENCHMARK(Raise)->Arg(0)->Arg(1)->Arg(10);

void AddAndRemoveListenerBesideTen(benchmark::State& state) {
    Event<int> event;
    // The ten stay on the event throughout, so each round goes from 10 listeners to 11 and back.
    Counter others[10], counter;
    for (Counter& other : others)
        event.AddListener(&other, &Counter::Count);
    for (auto _ : state) {
        event.AddListener(&counter, &Counter::Count);
        event.RemoveListener(&counter, &Counter::Count);
    }
}
BENCHMARK(AddAndRemoveListenerBesideTen);

void ResumeFrameWait(benchmark::State& state) {
    constexpr int Count = 1000;
    Program program;
    const auto counter = Make<Counter>();
    for (int i = 0; i < Count; i++)
        counter->CountFrames().Forget();
    for (auto _ : state)
        program.Loop().Step(0.001);
    // A step resumes all 1,000 waits. Counted as items, they give the rate of single resumptions,
    // while the time shown is that of the whole step.
    state.SetItemsProcessed(state.iterations() * Count);
}
BENCHMARK(ResumeFrameWait);

void ResumeEventWait(benchmark::State& state) {
    Program program;
    const auto counter = Make<Counter>();
    Event<int> event;
    // Has to be waiting before the first raise. After each value it asks for the next, so one call
    // serves all rounds.
    counter->CountRaises(event).Forget();
    for (auto _ : state)
        event(1);
}
BENCHMARK(ResumeEventWait);

void AwaitWithoutWaiting(benchmark::State& state) {
    const auto counter = Make<Counter>();
    counter->CountAnswers(state).Forget();
}
BENCHMARK(AwaitWithoutWaiting);

void StartAndCancel(benchmark::State& state) {
    Program program;
    const auto counter = Make<Counter>();
    for (auto _ : state) {
        // The argument is the depth: 1 cancels a single waiting task, 2 one that awaits another.
        Task<> task = state.range(0) == 1 ? counter->WaitForEver() : counter->WaitDeeper();
        task.Cancel();
    }
}
BENCHMARK(StartAndCancel)->Arg(1)->Arg(2);

} // namespace
