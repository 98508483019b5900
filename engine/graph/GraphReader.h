// Turns the text of a graph into a plan, and refuses what is wrong in it with the list, the line and a sentence:
// "needs[5]: there is no ModuleId 'Bedd'".
#pragma once

#include "engine/graph/GraphFlow.h"
#include "engine/graph/GraphMeaning.h"

namespace Engine {

class GraphReader {
public:
    // Start values by the names of variables, lines by events, and lines by the names of lists.
    static GraphPlan Read(const Json& variables, const Json& answers, const Json& lists);
    // A start value; without a type it may be anything.
    static GraphValue ReadValue(const Json& json, const GraphType* type);

private:
    explicit GraphReader(const Json& variables);
    void AddAnswer(const std::string& key);
    void ReadLines(size_t list, const Json& lines);
    GraphStep ReadStep(const GraphPhrase& phrase);
    void ReadStarts(const Json& variables);
    void Join();

    GraphPlan plan;
    GraphDraft draft;
    GraphMeaning meaning;
};

} // namespace Engine
