#include "engine/graph/Graph.h"

#include "engine/graph/GraphReader.h"

namespace Engine {

std::string GraphPlan::PlaceOf(const GraphStep& step) const {
    return lists[step.list] + "[" + std::to_string(step.line) + "]";
}

void Graph::OnEnable() {
    plan = GraphReader::Read(variables, answers, lists);
}

void Graph::Describe(Description<Graph>& d) {
    d.Bases<Asset>();
    d.Authored<&Graph::variables>();
    d.Authored("on", &Graph::answers);
    d.Authored("do", &Graph::lists);
}

} // namespace Engine
