// What it costs that units live by graphs: hearing events, going through all needs, resting.
#include "engine/graph/GraphReader.h"
#include "engine/scene/Template.h"
#include "tests/ContentFolder.h"
#include "tests/engine/graph/Inn.h"

#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

// Fifteen wishes, none of which can be met in an inn without rooms.
constexpr const char* GuestDay = R"G({"$type": "Engine.Graph", "variables": {"leaves": false, "rooms": ["Bath", "Bed"]},
"on": {
  "Start": "Stop",
  "own EventCome": ["if $leaves: Leave()", "think"],
  "EventJob": ["needs", "Stop"],
  "own EventUsed": "Stop"},
"do": {
  "think": ["needs", "pastime", "Wait(5)", "think"],
  "needs": [
    "if $leaves: Go(Door)",
    "if CurrentRoom.Id is Laundry and $unit.food > 60: Say('done')",
    "if CurrentRoom and CurrentRoom.Id is Bath: Stop",
    "if Laundry in $inn.jobs and $unit.food >= 90: $leaves = true, Go(Door)",
    "if $unit.food < 65 or $unit.food < 80 and Dinner in $inn.jobs: eat",
    "if $unit.rest < 35 or Night in $inn.jobs: sleep",
    "if CurrentRoom.Id is Bed and $unit.rest > 60 and not Night in $inn.jobs: pastime"],
  "eat": ["if CurrentRoom.Id is Table: Stop", "TryUse(Table)"],
  "sleep": ["if CurrentRoom.Id is Bed: Stop", "TryUse(Bed, Walk, again: true)"],
  "pastime": ["if $unit.rest < 75: TryUse(Bath)", "Turns($rooms, Self)"]}})G";

// An inn with so many guests who live by a graph.
class House {
public:
    // Members are made before this body runs, so the program is already up when the files are
    // written. They only have to be there before the first guest is made from them.
    explicit House(int64_t guests, const std::string& graph = GuestDay) {
        Inn::Register();
        folder.Write("Resources/Graphs/Day.json", graph);
        folder.Write("Templates/Guest.json", R"({"name": "Guest", "Guest": {}, "GraphVariables": {},
            "GraphMachine": {"graph": "Graphs/Day"}})");
        GraphVariables& shared = inn.Add<GraphVariables>();
        // The name is what the graph's lines refer to when they ask for $inn.jobs.
        FromJson(shared, Json::Parse(R"({"name": "inn"})"), Form::Authored);
        // Laundry is left out, so the line that would send a well-fed guest to the door isn't met.
        shared.Set("jobs", std::vector{Inn::JobId::FindNamed("Dinner"), Inn::JobId::FindNamed("Night")});
        for (int64_t i = 0; i < guests; i++) {
            SceneObject& object = Template("Guest").Make(inn);
            // With food at 50 the line for eating is met (50 < 65), and with rest at 30 the one
            // for sleeping (30 < 35). So the guests get as far as trying to use rooms instead of
            // passing over every line.
            object.Get<GraphVariables>()->Set("food", 50.0);
            object.Get<GraphVariables>()->Set("rest", 30.0);
            all.push_back(object.Get<Inn::Guest>());
        }
        // Gives the graphs a first step before anything is measured.
        program.Loop().Step(0.05);
    }
    // No guest is named as the one concerned. GuestDay listens to EventJob without "own", so every
    // guest goes through its needs.
    static void Announce() { Inn::EventJob::Trigger(nullptr, 1); }

    // The order of these members matters: the program takes its options from the folder, and the
    // inn is a scene of the program. They are destroyed the other way round.
    ContentFolder folder;
    Program program{folder.Options()};
    SceneObject& inn = Scenes::Current().Add("Inn").Root();
    // Belong to their scene objects, so these pointers hold only as long as the program does.
    std::vector<Inn::Guest*> all;
};

// An event of one unit that all others hear too.
void HearOfAnother(benchmark::State& state) {
    // Needs at least one guest for front(). The graph reacts only to its "own EventUsed", so the
    // others pay for hearing the event and finding that it isn't theirs.
    const House house(state.range());
    for (auto _ : state)
        Inn::EventUsed::Trigger(house.all.front(), nullptr);
}
BENCHMARK(HearOfAnother)->Arg(60)->Arg(500)->Unit(benchmark::kMicrosecond);

// Each round runs "needs" once for every guest. The inn has no rooms, so no wish ends the list
// early by putting a guest into one.
void GoThroughAllNeeds(benchmark::State& state) {
    const House house(state.range());
    for (auto _ : state)
        house.Announce();
}
BENCHMARK(GoThroughAllNeeds)->Arg(60)->Arg(500)->Unit(benchmark::kMicrosecond);

// The same, and there is a table for everybody.
void SetOut(benchmark::State& state) {
    House house(state.range());
    Inn::Room& table = house.inn.Add<Inn::Room>();
    table.id = Inn::RoomId::FindNamed("Table");
    // More places than guests, so that nobody is turned away.
    table.places = 1000000;
    for (auto _ : state) {
        // Guests must be without a room again before each round. Otherwise those at the table
        // would meet the first line of "eat" and stop there, and the search for a table would be
        // measured only once. This reset is part of the time.
        for (Inn::Guest* const guest : house.all)
            guest->room = nullptr;
        house.Announce();
    }
}
BENCHMARK(SetOut)->Arg(60)->Unit(benchmark::kMicrosecond);

// One round is 100 events of 100 equal lines, which makes the 10,000. The line's condition must
// not be met, as it would stop at the first of them: food is 50, so "$unit.food < 20" lets all 100
// be read.
void Run10000Lines(benchmark::State& state, const char* line) {
    std::string lines;
    // Each line is put between quotes and followed by a comma, and the closing "Stop" takes the
    // last comma. The line goes into the JSON as it is, so it can't contain quotes or backslashes.
    for (int i = 0; i < 100; i++)
        lines += '"' + std::string(line) + "\", ";
    const House house(1, R"({"$type": "Engine.Graph", "on": {"EventJob": [)" + lines + R"("Stop"]}})");
    for (auto _ : state)
        for (int i = 0; i < 100; i++)
            house.Announce();
}
BENCHMARK_CAPTURE(Run10000Lines, Conditions, "if $unit.food < 20: Stop")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Run10000Lines, CallsOfMembers, "if not IsAlone(): Stop")->Unit(benchmark::kMicrosecond);

// A whole frame in which nobody does anything.
void Rest(benchmark::State& state) {
    // No event is raised, and "Start" in GuestDay only stops, so what remains is the price of
    // having the guests there.
    House house(state.range());
    for (auto _ : state)
        house.program.Loop().Step(0.01);
}
BENCHMARK(Rest)->Arg(1000)->Unit(benchmark::kMicrosecond);

void ReadGraph(benchmark::State& state) {
    Program program;
    Inn::Register();
    // Parsed once outside the loop, so that turning JSON into a graph is measured without reading
    // the text. All three parts must be in GuestDay, as the results of Find are dereferenced.
    const Json json = Json::Parse(GuestDay);
    for (auto _ : state)
        benchmark::DoNotOptimize(GraphReader::Read(*json.Find("variables"), *json.Find("on"), *json.Find("do")));
}
BENCHMARK(ReadGraph)->Unit(benchmark::kMicrosecond);

} // namespace
