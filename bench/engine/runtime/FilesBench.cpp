// 10,000 values to a file and back.
#include "engine/runtime/Class.h"
#include "engine/runtime/OrderedMap.h"
#include "engine/runtime/Program.h"

#include <benchmark/benchmark.h>

namespace Engine {
namespace {

struct Record {
    OrderedMap<std::string, double> map;
    std::vector<double> list;
    // ToJson and FromJson both go by these names, so one description serves both directions.
    static void Describe(Description<Record>& d) {
        d.Saved("map", &Record::map);
        d.Saved("list", &Record::list);
    }
};

// Fills only one of the two fields, with keys from "Parameter0" to "Parameter9999" for the map.
// Factors of 1.1 give numbers with long fractions: 3 * 1.1 is 3.3000000000000003 as a double,
// which makes more work for text than whole numbers would.
Record Filled(bool isMap) {
    Record record;
    for (int i = 0; i < 10'000; i++)
        if (isMap)
            record.map["Parameter" + std::to_string(i)] = i * 1.1;
        else
            record.list.push_back(i * 1.1);
    return record;
}

template <bool IsMap, bool IsBson>
void Save(benchmark::State& state) {
    const Program program;
    const Record record = Filled(IsMap);
    size_t size = 0;
    for (auto _ : state) {
        // Building the tree is measured along with writing it out. Only the size is kept, for the
        // counter after the loop.
        const Json json = ToJson(record);
        size = (IsBson ? json.ToBson() : json.Dump()).size();
    }
    state.counters["bytes"] = double(size);
}

template <bool IsMap, bool IsBson>
void Load(benchmark::State& state) {
    const Program program;
    const Json json = ToJson(Filled(IsMap));
    // Written once before the loop, so that only reading it and filling the record are measured.
    const std::string file = IsBson ? json.ToBson() : json.Dump();
    for (auto _ : state) {
        // A new record in each round, so that values are always added to an empty one. Its
        // destruction is in the time too.
        Record record;
        FromJson(record, IsBson ? Json::FromBson(file) : Json::Parse(file));
        benchmark::DoNotOptimize(record);
    }
}

// The first argument chooses map or list, the second BSON or JSON text.
BENCHMARK(Save<true, false>)->Name("save a map as JSON");
BENCHMARK(Load<true, false>)->Name("load a map from JSON");
BENCHMARK(Save<true, true>)->Name("save a map as BSON");
BENCHMARK(Load<true, true>)->Name("load a map from BSON");
BENCHMARK(Save<false, false>)->Name("save a list as JSON");
BENCHMARK(Load<false, false>)->Name("load a list from JSON");
BENCHMARK(Save<false, true>)->Name("save a list as BSON");
BENCHMARK(Load<false, true>)->Name("load a list from BSON");

} // namespace
} // namespace Engine
