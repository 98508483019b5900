/*
 * Stores values at the indexes that GraphTable gave to their names. Set goes by name and checks
 * the type before it writes, while Get takes the bare index, which is all that a running graph
 * has. Find picks the component that a unit reads from.
 */
#include "engine/graph/GraphVariables.h"

#include "engine/graph/GraphTable.h"

namespace Engine {

void GraphVariables::Set(std::string_view variable, GraphValue value, const GraphType& type) {
    // For the component named "unit", "food" becomes "unit.food", the name it was registered by.
    const std::string fullName = name + "." + std::string(variable);
    const GraphTable& table = GraphTable::Current();
    const GraphKept* const kept = table.FindVariable(fullName);
    if (!kept)
        throw std::logic_error("Graphs know no $" + fullName + ": register it with GraphTable::Variable.");
    if (!type.Fits(*kept->type))
        throw std::logic_error("$" + fullName + " is a " + kept->type->name + ", no " + type.name + ".");
    // Room for all at once: a graph may be reading one of them.
    if (values.empty())
        values.resize(table.CountOf(kept->holder));
    // The first Set settles the size, so every value of this name has to be registered before it.
    values[kept->index] = std::move(value);
}

const GraphValue& GraphVariables::Get(size_t index) const {
    static const GraphValue Nothing;
    // Until the first Set there are no values at all, and any index gives nothing.
    return index < values.size() ? values[index] : Nothing;
}

GraphVariables* GraphVariables::Find(const SceneObject& object, std::string_view name) {
    // Starts at the object itself, so its own component wins over one of the same name higher up,
    // and one on a shared parent is found from everything beneath it.
    for (const SceneObject* each = &object; each; each = each->Parent())
        for (GraphVariables* const variables : each->GetAll<GraphVariables>())
            if (variables->name == name)
                return variables;
    return nullptr;
}

void GraphVariables::Describe(Description<GraphVariables>& d) {
    d.Bases<Component>();
    d.Authored<&GraphVariables::name>();
}

} // namespace Engine
