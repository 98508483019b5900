/*
 * Hands the graph, its machine and its variables to Class::Register together.
 */
#include "engine/graph/RegisterGraph.h"

#include "engine/graph/GraphMachine.h"

namespace Engine {

void RegisterGraph() {
    Class::Register<Graph, GraphMachine, GraphVariables>();
}

} // namespace Engine
