// Lets a unit live by a graph:
//
//     "GraphMachine": {"graph": "Graphs/StaffDay", "with": {"posts": ["Registration"]}}
//
// A unit thinks one thought at a time. What it hears meanwhile, mostly from its own verbs, comes after that, still
// inside the same event. What begins ends all its waits, and the same wait begins anew instead of twice. Who is
// switched off forgets his waits; switched on again he hears "Start".
#pragma once

#include "engine/graph/Graph.h"
#include "engine/graph/GraphState.h"

#include <array>

namespace Engine {

// Values that variables of the machine's graph begin with. In files they stand behind the graph.
struct GraphStarts {
    explicit GraphStarts(const std::shared_ptr<Graph>& graph) : graph(graph) {}
    void Load(const Json& json);

    const std::shared_ptr<Graph>& graph;
    Json written;
    std::vector<std::pair<size_t, GraphValue>> values; // by the numbers of the variables
};

class GraphMachine final : public Component {
public:
    // What it did and why, the latest steps last, what it waits for and what it knows: the answer to "why does he stand
    // there?"
    std::string Story() const;

    static void Describe(Description<GraphMachine>& d);

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    struct Thought {
        uint16_t step = 0;             // what comes next
        uint16_t answer = 0;           // what it began with
        bool isTold = false;           // in the story
        uint8_t skipped = 0;           // lines that didn't apply since the last one that did
        std::vector<uint16_t> returns; // where to go on when a list came to nothing
        GraphNews news;
    };
    struct Waiting {
        double due;
        Thought thought;
    };
    enum class Outcome : uint8_t { Heard, Done, FoundNothing, Began, Waits, Stopped, Failed };
    struct Trace {
        float time = 0;
        uint16_t number = 0; // of the answer for Heard, else of the step
        uint8_t skipped = 0;
        Outcome outcome = Outcome::Heard;
    };

    void HearStart();
    void Hear(size_t answer, const GraphNews& news);
    void ThinkAll();
    void Think(Thought& thought);
    // False when the thought is over.
    bool Take(const GraphStep& step, Thought& thought);
    static bool Return(Thought& thought);
    void Wait(const GraphStep& step, Thought& thought);
    void Note(const GraphStep& step, Thought& thought, Outcome outcome);
    void Write(uint16_t number, Outcome outcome, uint8_t skipped = 0);

    std::shared_ptr<Graph> graph;
    GraphStarts with{graph};

    GraphState state;
    std::vector<Thought> heard; // not thought about yet
    std::vector<Waiting> waits;
    bool isStarted = false;
    bool isThinking = false;
    bool isCutShort = false; // switched off since the thought began
    std::array<Trace, 48> traces;
    size_t traced = 0; // all there ever were
};

template <>
struct TypeOf<GraphStarts> {
    static Json Save(const GraphStarts& starts, Saver&) { return starts.written; }
    static void Load(GraphStarts& starts, const Json& json, Loader&) { starts.Load(json); }
    static void Copy(const GraphStarts& from, GraphStarts& to, Copier&) {
        to.written = from.written;
        to.values = from.values;
    }
};

} // namespace Engine
