// Finds out what the phrases of a graph mean: which member, variable or name each word is, and whether it fits there.
// What is wrong becomes a std::invalid_argument with a sentence.
#pragma once

#include "engine/graph/GraphPhrase.h"
#include "engine/graph/GraphPlan.h"

namespace Engine {

class GraphMeaning {
public:
    // Notes nodes and kept variables in the plan, and the types of its variables as they turn out.
    explicit GraphMeaning(GraphPlan& plan)
        : plan(plan), table(GraphTable::Current()), areRead(plan.variables.size(), false) {}

    // The event whose ports are known from now on; none in lists that belong to no event.
    void SetChannel(const GraphChannel* newChannel) { channel = newChannel; }

    GraphExpression Condition(const GraphPhrase& phrase);
    GraphExpression Value(const GraphPhrase& phrase, const GraphType& wanted) { return Find(phrase, &wanted).value; }
    // A call that stands alone. Only there it may be a verb.
    GraphExpression Action(const GraphPhrase& phrase) { return Call(phrase, true).value; }
    // "$leaves = true": the number of the variable, and what it becomes.
    std::pair<uint16_t, GraphExpression> Assignment(const GraphPhrase& phrase);

    // Whether anything depends on the variable.
    bool IsRead(size_t variable) const { return areRead[variable]; }

private:
    struct Found {
        GraphExpression value;
        const GraphType* type = nullptr; // none: it may be anything
    };

    Found Find(const GraphPhrase& phrase, const GraphType* wanted);
    Found FindWord(const std::string& word, const GraphType* wanted);
    Found Operation(const GraphPhrase& phrase);
    Found Comparison(const GraphPhrase& phrase);
    Found Call(const GraphPhrase& phrase, bool isStep);

    // What a word begins with: a variable, a port, or else the unit itself. Takes that part off the word.
    Found Begin(std::vector<std::string_view>& parts);
    Found Member(const Found& owner, std::string_view name, const std::vector<GraphPhrase>& arguments, bool isStep);
    Found Choose(const std::vector<const GraphMember*>& overloads, const Found* owner,
                 const std::vector<GraphPhrase>& arguments, bool isStep);
    void Fill(GraphExpression& call, const std::vector<GraphPhrase>& arguments);

    // Whether it means something wherever it stands.
    bool IsKnown(const GraphPhrase& phrase) const;
    uint16_t OwnVariable(std::string_view name) const;
    // A variable of the graph has the type of what it is first used for.
    void Learn(Found& found, const GraphType* type);

    GraphPlan& plan;
    const GraphTable& table;
    const GraphChannel* channel = nullptr;
    std::vector<bool> areRead;
};

} // namespace Engine
