// Random listeners, tasks and deaths, all of them inside each other. Each seed is one run of a small chaotic world.
#include "engine/runtime/Program.h"

#include <gmock/gmock.h>

#include <random>

using namespace Engine;

namespace {

class World;

class Actor : public Trackable {
public:
    explicit Actor(World& world) : world(world) {}
    ~Actor() override { magic = 0; }

    void Hear(int depth);
    void Work() { WorkAsync(verb.Restart()).Forget(); }
    Task<> WorkAsync(CancellationToken token);
    Task<int> Rest(int depth);
    Task<> Call(int depth);

    // Reading this from freed memory is what the test is about, together with address checking.
    void ExpectMemory() const { EXPECT_EQ(magic, 42); }

    Event<int> OnRing;

private:
    World& world;
    std::vector<int> magicHeap = std::vector<int>(8, 42);
    int magic = 42;
    CancellationSource verb{Lifetime()};
};

class World {
public:
    explicit World(uint32_t seed) : random(seed) {}

    int Roll(int sides) { return int(random() % uint32_t(sides)); }
    Ref<Actor> Any() { return actors.empty() ? nullptr : actors[size_t(Roll(int(actors.size())))]; }

    // Does one random thing. Things happen inside each other, but not without end.
    void Act(int depth) {
        if (depth > 4)
            return;
        const Ref<Actor> actor = Any(), other = Any();
        if (!actor || !other || actors.size() < 4) {
            actors.push_back(Make<Actor>(*this));
            return;
        }
        switch (Roll(12)) {
        case 0:
            actors.push_back(Make<Actor>(*this));
            break;
        case 1:
        case 2:
            Bury();
            break;
        case 3:
            actor->OnRing.AddListener(other.Get(), &Actor::Hear);
            break;
        case 4:
            actor->OnRing.AddListenerOnce(other.Get(), &Actor::Hear);
            break;
        case 5:
            actor->OnRing.RemoveListener(other.Get(), &Actor::Hear);
            break;
        case 6:
        case 7:
            actor->OnRing(depth + 1);
            break;
        case 8:
            actor->Call(depth + 1).Forget();
            break;
        default:
            actor->Work();
        }
    }

    // Out of the list first: its tasks do random things to the list while they are unwound.
    void Bury() {
        const std::shared_ptr<Actor> dying = std::exchange(actors[size_t(Roll(int(actors.size())))], actors.back());
        actors.pop_back();
    }

    std::vector<std::shared_ptr<Actor>> actors;
    int running = 0; // bodies that haven't been unwound
    int waits = 0;

private:
    std::mt19937 random;
};

struct Counted {
    World& world;
    explicit Counted(World& world) : world(world) { world.running++; }
    ~Counted() { world.running--; }
};

void Actor::Hear(int depth) {
    EXPECT_FALSE(Lifetime().IsCancelled());
    world.Act(depth);
    ExpectMemory();
}

Task<> Actor::WorkAsync(CancellationToken token) {
    const Counted counted(world);
    int depth = 1;
    while (true) {
        world.waits++;
        switch (world.Roll(6)) {
        case 0:
            co_await Next(Phase(world.Roll(FrameLoop::PhaseCount)));
            break;
        case 1:
            co_await Delay(0.01 * world.Roll(10));
            break;
        case 2: {
            const Ref<Actor> other = world.Any();
            if (!other)
                co_return;
            depth = co_await other->OnRing.Next();
            break;
        }
        case 3:
            depth = co_await Rest(1);
            break;
        case 4:
            co_await WhenAny(Rest(2), Call(2), Next(Phase::Late));
            break;
        default:
            co_await WhenAll(Rest(2), NextStep());
        }
        // Whoever comes back from a wait is alive and wanted.
        EXPECT_FALSE(Lifetime().IsCancelled());
        EXPECT_FALSE(token.IsCancelled());
        world.Act(depth);
        ExpectMemory();
        if (world.Roll(8) == 0)
            co_return;
    }
}

Task<int> Actor::Rest(int depth) {
    const Counted counted(world);
    try {
        co_await NextFrame(Phase::Update, world.Roll(3));
    } catch (const Cancelled&) {
        world.Act(depth + 1); // others are changed while this one unwinds
        throw;
    }
    world.Act(depth);
    ExpectMemory();
    co_return depth;
}

Task<> Actor::Call(int depth) {
    const Counted counted(world);
    world.Act(depth);
    ExpectMemory();
    const Ref<Actor> other = world.Any();
    if (!other)
        co_return;
    co_await other->Rest(depth).Shielded();
    OnRing(depth);
}

TEST(Stress, ListenersTasksAndDeathsLeaveNothingBehind) {
    int waits = 0;
    for (uint32_t seed = 0; seed < 150; seed++) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        World world(seed);
        {
            Program program;
            Trackable director;
            program.Loop().On(Phase::Input).AddListener(&director, [&] { world.Act(0); });
            program.Loop().On(Phase::Late).AddListener(&director, [&] { world.Act(0); });
            program.Loop().Run(3);
            // The last ones die inside a frame too. What their tasks bring to life on the way out dies next.
            program.Loop().On(Phase::Update).AddListener(&director, [&] {
                for (int i = 0; i < 1000 && !world.actors.empty(); i++)
                    std::exchange(world.actors, {}).clear();
            });
            program.Loop().Step(0.01);
            EXPECT_TRUE(Log::Entries().empty());
        }
        EXPECT_EQ(world.running, 0);
        waits += world.waits;
        if (HasFailure())
            return;
    }
    EXPECT_GT(waits, 10'000);
}

} // namespace
