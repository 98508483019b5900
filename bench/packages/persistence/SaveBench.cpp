// A slot of 200 units with 15 values each: the largest file that a long game comes to.
#include "engine/device/Files.h"
#include "engine/runtime/Program.h"
#include "packages/helpers/Reactive/ReactiveBase.h"
#include "packages/helpers/Reactive/ReactiveDictionary.h"
#include "packages/persistence/JsonSlotSerializer.h"
#include "packages/persistence/Slot.h"
#include "tests/ContentFolder.h"

#include <benchmark/benchmark.h>

namespace Korvane::Persistence {
namespace {

using namespace Helpers;

struct Unit : ReactiveBase<Unit> {
    ReactiveValue<std::string> group = std::string("Knights");
    ReactiveValue<int> level = 3;
    ReactiveValue<bool> isResting = true;
    ReactiveDictionary<std::string, ReactiveValue<double>> needs;
    // Lists the same four fields as Describe. A new field has to be entered in both to be watched
    // and saved.
    Unit() { WatchFields(group, level, isResting, needs); }

    static void Describe(Engine::Description<Unit>& d) {
        d.Saved("group", &Unit::group);
        d.Saved("level", &Unit::level);
        d.Saved("isResting", &Unit::isResting);
        d.Saved("needs", &Unit::needs);
    }
};

struct UnitsSlot : Slot {
    ReactiveDictionary<std::string, Unit> units;

    static void Describe(Engine::Description<UnitsSlot>& d) {
        d.Bases<Slot>();
        // The name in the file has a capital letter, unlike the field. Files are read by this
        // name.
        d.Saved("Units", &UnitsSlot::units);
    }
};

// The first of the twelve needs adds the unit and the other eleven find it again. With group,
// level and isResting that makes 15 values. The numbers differ from unit to unit: need 3 of unit
// 10 is 10 * 0.37 + 3 = 6.7.
std::shared_ptr<UnitsSlot> FullSlot() {
    const auto slot = Engine::Make<UnitsSlot>();
    for (int i = 0; i < 200; ++i)
        for (int need = 0; need < 12; ++need)
            slot->units.GetOrAdd("Unit" + std::to_string(i))
                ->needs.GetOrAdd("Need" + std::to_string(need))
                ->Set(i * 0.37 + need);
    return slot;
}

struct Save {
    // Runs after the members are made, but before any benchmark can use the serializer.
    Save() { Engine::Class::Register<UnitsSlot>(); }

    // Comes first, so that the program is there when the slot is made and still there when it
    // goes.
    Engine::Program program;
    const std::shared_ptr<UnitsSlot> slot = FullSlot();
    // Writes and reads with one key, so that Read and Parse can open what they have serialized
    // themselves.
    const JsonSlotSerializer serializer{"secret"};
};

void BuildAndEncipher(benchmark::State& state) {
    const Save save;
    for (auto _ : state)
        benchmark::DoNotOptimize(save.serializer.Serialize(*save.slot));
}
BENCHMARK(BuildAndEncipher)->Unit(benchmark::kMillisecond);

void BuildEncipherAndWrite(benchmark::State& state) {
    const Save save;
    const ContentFolder folder;
    // Serializes again in every round, so the cost of the file alone is the difference from
    // BuildAndEncipher. The folder is new: only from the second round on is there an earlier file
    // to replace.
    for (auto _ : state)
        Engine::Files::Replace(folder / "bench.slot", save.serializer.Serialize(*save.slot), folder / "bench.buffer",
                               folder / "bench.backup");
}
BENCHMARK(BuildEncipherAndWrite)->Unit(benchmark::kMillisecond);

void Read(benchmark::State& state) {
    const Save save;
    // Made once before the loop, so that writing stays out of the time for reading.
    const std::string content = save.serializer.Serialize(*save.slot);
    for (auto _ : state) {
        // An empty slot in every round, so that all 200 units have to be added and not just
        // updated.
        const auto loaded = Engine::Make<UnitsSlot>();
        JsonSlotSerializer::Fill(*loaded, save.serializer.Parse(content));
    }
}
BENCHMARK(Read)->Unit(benchmark::kMillisecond);

// The first half of Read. The difference between the two is what making and filling a slot costs.
void Parse(benchmark::State& state) {
    const Save save;
    const std::string content = save.serializer.Serialize(*save.slot);
    for (auto _ : state)
        benchmark::DoNotOptimize(save.serializer.Parse(content));
}
BENCHMARK(Parse)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Korvane::Persistence
