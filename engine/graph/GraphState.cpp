/*
 * Works out the expressions of a graph for one unit. Begin lays out variables, holders and node
 * memories in the order of the plan and the table, and expressions then reach them by index alone,
 * so it has to run before anything is asked. Get gives values, Holds truths and Number numbers,
 * and they call each other down the tree of parts; Call passes arguments to a registered member
 * and takes its results back. news must be set before an expression reads a port.
 */
#include "engine/graph/GraphState.h"

#include <array>
#include <limits>

namespace Engine {

using Kind = GraphExpression::Kind;

// Everything is appended while indexes count from the front, so this is meant for a state that is
// still empty.
void GraphState::Begin(const GraphPlan& plan, SceneObject& object) {
    const GraphTable& table = GraphTable::Current();
    self = table.ActorOn(object);
    for (const GraphPlan::Variable& variable : plan.variables)
        variables.push_back(variable.start);
    // One entry for each name, found or not, so that a holder's number in the table is also its
    // place here. The search happens only once; Kept answers nothing for those that weren't found.
    for (const std::string& holder : table.Holders())
        holders.emplace_back(GraphVariables::Find(object, holder));
    for (const GraphMember* const node : plan.nodes)
        memories.push_back(node->makeMemory());
}

bool GraphState::Holds(const GraphExpression& condition) {
    const auto& parts = condition.parts;
    switch (condition.kind) {
    case Kind::And:
        return Holds(parts[0]) && Holds(parts[1]);
    case Kind::Or:
        return Holds(parts[0]) || Holds(parts[1]);
    case Kind::Not:
        return !Holds(parts[0]);
    // What isn't known is no number, and neither less nor more than any.
    case Kind::Less:
        return Number(parts[0]) < Number(parts[1]);
    case Kind::AtMost:
        return Number(parts[0]) <= Number(parts[1]);
    // Each side needs a room of its own: both may be made on the spot, and in a shared room the
    // second would overwrite the first.
    case Kind::Is: {
        GraphValue room, otherRoom;
        return Get(parts[0], room) == Get(parts[1], otherRoom);
    }
    case Kind::In: {
        GraphValue room, listRoom;
        const auto* const list = Get(parts[1], listRoom).List();
        return list && *list && Get(parts[0], room).IsIn(**list);
    }
    // Constants, variables, calls and sums count by IsTrue, so the number 0 holds. Get sends the
    // kinds it doesn't know back to Holds, so a new kind needs a case in one of the two, or they
    // would call each other without end.
    default: {
        GraphValue room;
        return Get(condition, room).IsTrue();
    }
    }
}

double GraphState::Number(const GraphExpression& expression) {
    GraphValue room;
    const double* const number = Get(expression, room).Number();
    // NaN passes through sums and makes every comparison false: with x unknown, x + 5 < 10 doesn't
    // hold, but its Not does.
    return number ? *number : std::numeric_limits<double>::quiet_NaN();
}

const GraphValue& GraphState::Get(const GraphExpression& expression, GraphValue& room) {
    const auto& parts = expression.parts;
    switch (expression.kind) {
    case Kind::Constant:
        return expression.constant;
    case Kind::Self:
        return self;
    case Kind::Own:
        return variables[expression.index];
    case Kind::Kept:
        return Kept(expression.holder, expression.index);
    case Kind::Port:
        return (*news)[expression.index];
    case Kind::Call:
        return room = Call(expression);
    case Kind::Add:
        return room = GraphValue(Number(parts[0]) + Number(parts[1]));
    case Kind::Subtract:
        return room = GraphValue(Number(parts[0]) - Number(parts[1]));
    case Kind::Multiply:
        return room = GraphValue(Number(parts[0]) * Number(parts[1]));
    default:
        return room = GraphValue(Holds(expression));
    }
}

const GraphValue& GraphState::Kept(size_t holder, size_t index) const {
    static const GraphValue Nothing;
    const GraphVariables* const found = holders[holder].Get();
    return found ? found->Get(index) : Nothing;
}

GraphValue GraphState::Call(const GraphExpression& call) {
    const GraphMember& member = *call.member;
    GraphValue ownerRoom;
    // The owner, where there is one, is the first part and the arguments follow it. With an owner
    // and two parameters, parts 1 and 2 are the arguments.
    const GraphValue& owner = member.owner ? Get(call.parts[0], ownerRoom) : ownerRoom;
    void* const memory = member.makeMemory ? memories[call.index].get() : nullptr;
    // Most questions have no arguments, and rooms for some take longer than the answer.
    if (member.parameters.empty())
        return member.call(owner, memory, nullptr);

    const GraphExpression* const parts = call.parts.data() + (member.owner ? 1 : 0);
    std::array<GraphValue, GraphMember::MostParameters> arguments;
    // Get either fills the room or points to a value kept elsewhere, and only the latter is
    // copied. The member thus writes its results into copies, not into constants or variables.
    for (size_t i = 0; i < member.parameters.size(); i++)
        if (const GraphValue& given = Get(parts[i], arguments[i]); &given != &arguments[i])
            arguments[i] = given;
    GraphValue result = member.call(owner, memory, arguments.data());
    // Results go back only after the call, since the owner may itself refer to one of these
    // variables. A result given to anything but an own variable is dropped.
    for (size_t i = 0; i < member.parameters.size(); i++)
        if (member.parameters[i].isResult && parts[i].kind == Kind::Own)
            variables[parts[i].index] = std::move(arguments[i]);
    return result;
}

} // namespace Engine
