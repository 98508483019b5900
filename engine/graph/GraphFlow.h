// Where the lists of a graph lead: whether each event comes to something, everything can be reached, and nothing runs
// in a circle without a pause.
#pragma once

#include "engine/graph/GraphPlan.h"

namespace Engine {

// A graph whose lists are read, but not yet joined.
struct GraphDraft {
    struct Line {
        std::vector<GraphExpression> condition; // empty or one
        std::vector<GraphStep> steps;           // the target of Try is the number of a list
    };
    struct List {
        std::string name;
        bool isAnswer; // to an event
        std::vector<Line> lines;
    };
    std::vector<List> lists;

    // Throws std::invalid_argument with the list, the line and a sentence.
    void CheckFlow();

private:
    class Flow;
};

} // namespace Engine
