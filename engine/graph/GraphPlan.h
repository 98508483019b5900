// A graph as it runs: steps that lead to each other, and what they reckon with.
#pragma once

#include "engine/graph/GraphTable.h"

namespace Engine {

class GraphState;

// Something that has a value.
struct GraphExpression {
    enum class Kind : uint8_t {
        Constant,
        Self,
        Own,  // a variable of the graph
        Kept, // one that the program keeps
        Port, // of the event
        Call,
        And,
        Or,
        Not,
        Is,
        In,
        Less,
        AtMost,
        Add,
        Subtract,
        Multiply,
    };
    Kind kind = Kind::Constant;
    uint16_t index = 0;  // of the variable, the port, or the node that is called
    uint16_t holder = 0; // of a kept variable
    GraphValue constant;
    const GraphMember* member = nullptr;
    std::vector<GraphExpression> parts; // what is reckoned with; of a call the owner first
};

struct GraphStep {
    enum class Kind : uint8_t {
        If,   // goes on with the next step when it holds, else with another
        Do,   // calls a member; a verb that begins ends the thought
        Set,  // writes a variable
        Wait, // goes on later
        Try,  // goes through another list
        Return,
        Stop,
    };
    Kind kind = Kind::Return;
    bool comesBack = false; // of Try: something may be left to do after it
    uint16_t target = 0;    // of If and Try: a step; of Set: a variable
    uint16_t list = 0, line = 0;
    GraphExpression value;
    std::string text; // as it was written
};

struct GraphPlan {
    struct Answer {
        GraphChannel* channel; // none: its start
        bool isOwn;            // only when the first value is this unit
        uint16_t list, step;
    };
    struct Variable {
        std::string name;
        const GraphType* type;
        GraphValue start;
    };
    std::vector<GraphStep> steps;
    std::vector<std::string> lists; // their names
    std::vector<Answer> answers;
    std::vector<Variable> variables;
    std::vector<const GraphMember*> nodes; // those with a memory
    std::vector<std::string> kept;         // what it reads of the program's, for its story

    // "needs[5]": where a step was written.
    std::string PlaceOf(const GraphStep& step) const;
};

} // namespace Engine
