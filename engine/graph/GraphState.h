// What one unit knows while its graph runs, and how a graph reckons with it.
#pragma once

#include "engine/graph/GraphPlan.h"
#include "engine/graph/GraphVariables.h"

namespace Engine {

class GraphState {
public:
    // Variables have their start values, nodes fresh memories.
    void Begin(const GraphPlan& plan, SceneObject& object);

    bool Holds(const GraphExpression& condition);
    // The value itself where there is one, else it is made in the given room.
    const GraphValue& Get(const GraphExpression& expression, GraphValue& room);

    // Nothing while nobody keeps it.
    const GraphValue& Kept(size_t holder, size_t index) const;

    std::vector<GraphValue> variables;
    GraphNews news; // what it thinks about

private:
    GraphValue Call(const GraphExpression& call);
    double Number(const GraphExpression& expression);

    GraphValue self;
    std::vector<Ref<GraphVariables>> holders;
    std::vector<std::shared_ptr<void>> memories;
};

} // namespace Engine
