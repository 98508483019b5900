/*
 * Builds a runnable plan from the JSON of a graph. Read first notes the names of all answers and
 * lists, then reads their lines into a draft, which also teaches variables their types by use.
 * Only then can the start values be checked against those types. At last Join lays the draft out
 * as one row of steps, where jumps are step numbers instead of list numbers.
 */
#include "engine/graph/GraphReader.h"

#include <algorithm>

namespace Engine {

GraphPlan GraphReader::Read(const Json& variables, const Json& answers, const Json& lists) {
    GraphReader reader(variables);
    std::vector<const Json*> texts;
    for (const auto& [event, lines] : answers.Members()) {
        reader.AddAnswer(event);
        texts.push_back(&lines);
    }
    for (const auto& [name, lines] : lists.Members()) {
        reader.draft.lists.push_back({name, false, {}});
        texts.push_back(&lines);
    }
    // All names are known by now, so a line may try a list further down. texts runs parallel to
    // draft.lists with the answers first, which lets ReadLines use one number for a list and its
    // answer.
    for (size_t i = 0; i < texts.size(); i++)
        reader.ReadLines(i, *texts[i]);
    reader.ReadStarts(variables);
    reader.draft.CheckFlow();
    reader.Join();
    return std::move(reader.plan);
}

// Without a type the start value says what a variable is; what it can't say shows where the variable is used.
static std::vector<GraphPlan::Variable> Declare(const Json& variables) {
    std::vector<GraphPlan::Variable> declared;
    for (const auto& [name, start] : variables.Members()) {
        const GraphType* type = nullptr;
        if (start.Type() == Json::Kind::Bool)
            type = &GraphType::Of<bool>();
        else if (start.IsNumber())
            type = &GraphType::Of<double>();
        // The start stays empty until ReadStarts, which finds it again by its position among the
        // members, so the order has to stay the same.
        declared.push_back({name, type, {}});
    }
    return declared;
}

// GraphMeaning makes one flag for each variable in its constructor, so the plan has to hold them
// before.
GraphReader::GraphReader(const Json& variables) : plan{.variables = Declare(variables)}, meaning(plan) {}

// "own EventUnitCome"
void GraphReader::AddAnswer(const std::string& key) {
    static constexpr std::string_view Own = "own ";
    const bool isOwn = key.starts_with(Own);
    const std::string name = isOwn ? key.substr(Own.size()) : key;
    GraphChannel* const channel = GraphTable::Current().FindEvent(name);
    if (!channel && key != "Start")
        throw std::invalid_argument("there is no event '" + name + "'");
    // With "own " in front the key can't be "Start", so a missing channel was already refused
    // above.
    if (isOwn && !channel->ports.front().type->isPart)
        throw std::invalid_argument(key + ": it isn't told about a unit");
    // The number of the list is taken before the list is added; the step stays 0 until Join.
    plan.answers.push_back({channel, isOwn, uint16_t(draft.lists.size()), 0});
    draft.lists.push_back({key, true, {}});
}

void GraphReader::ReadLines(size_t number, const Json& lines) {
    GraphDraft::List& list = draft.lists[number];
    // A list may be tried from several answers with different ports, so only the lines of an
    // answer itself can use them.
    meaning.SetChannel(list.isAnswer ? plan.answers[number].channel : nullptr);
    const Json::List texts = lines.IsText() ? Json::List{lines} : lines.Items();
    for (size_t i = 0; i < texts.size(); i++) {
        try {
            const GraphLine text = GraphLine::Parse(texts[i].AsText());
            GraphDraft::Line line;
            for (const GraphPhrase& condition : text.condition)
                line.condition.push_back(meaning.Condition(condition));
            for (const GraphPhrase& phrase : text.steps) {
                line.steps.push_back(ReadStep(phrase));
                line.steps.back().list = uint16_t(number);
                line.steps.back().line = uint16_t(i + 1);
            }
            list.lines.push_back(std::move(line));
        } catch (const std::exception& failure) {
            throw std::invalid_argument(list.name + "[" + std::to_string(i + 1) + "]: " + failure.what());
        }
    }
}

GraphStep GraphReader::ReadStep(const GraphPhrase& phrase) {
    GraphStep step;
    step.text = phrase.source;
    // The order of the cases counts: Wait looks like any other call and Stop like the name of a
    // list, so each is asked for first.
    if (phrase.kind == GraphPhrase::Kind::Operator && phrase.word == "=") {
        step.kind = GraphStep::Kind::Set;
        std::tie(step.target, step.value) = meaning.Assignment(phrase);
    } else if (phrase.kind == GraphPhrase::Kind::Call && phrase.word == "Wait") {
        if (phrase.parts.size() != 1)
            throw std::invalid_argument("Wait takes the seconds");
        step.kind = GraphStep::Kind::Wait;
        step.value = meaning.Value(phrase.parts[0], GraphType::Of<double>());
    } else if (phrase.kind == GraphPhrase::Kind::Call) {
        step.kind = GraphStep::Kind::Do;
        step.value = meaning.Action(phrase);
    } else if (phrase.word == "Stop") {
        step.kind = GraphStep::Kind::Stop;
    } else {
        const auto isMeant = [&](const GraphDraft::List& list) { return !list.isAnswer && list.name == phrase.word; };
        const auto list = std::ranges::find_if(draft.lists, isMeant);
        if (phrase.kind != GraphPhrase::Kind::Word || list == draft.lists.end())
            throw std::invalid_argument("there is no list '" + phrase.source + "'");
        step.kind = GraphStep::Kind::Try;
        // The number of the list for now; Join replaces it with that of its first step.
        step.target = uint16_t(list - draft.lists.begin());
    }
    return step;
}

void GraphReader::ReadStarts(const Json& variables) {
    for (size_t i = 0; i < plan.variables.size(); i++) {
        GraphPlan::Variable& variable = plan.variables[i];
        if (!meaning.IsRead(i))
            throw std::invalid_argument("$" + variable.name + ": nobody uses this variable");
        try {
            variable.start = ReadValue(variables.Members()[i].value, variable.type);
        } catch (const std::exception& failure) {
            throw std::invalid_argument("$" + variable.name + ": " + failure.what());
        }
    }
}

GraphValue GraphReader::ReadValue(const Json& json, const GraphType* type) {
    GraphValue value;
    const GraphType* own = nullptr;
    switch (json.Type()) {
    case Json::Kind::Null:
        return value;
    case Json::Kind::Bool:
        value = GraphValue(json.AsBool());
        own = &GraphType::Of<bool>();
        break;
    case Json::Kind::Integer:
    case Json::Kind::Number:
        value = GraphValue(json.AsNumber());
        own = &GraphType::Of<double>();
        break;
    case Json::Kind::Text:
        // Where the type can find names, a text has to be one of them and never stays a text.
        if (type && type->find) {
            if (std::optional<GraphValue> named = type->find(json.AsText()))
                return *named;
            throw std::invalid_argument("there is no " + type->name + " '" + json.AsText() + "'");
        }
        value = GraphValue(json.AsText());
        own = &GraphType::Of<std::string>();
        break;
    case Json::Kind::List: {
        const auto list = std::make_shared<GraphList>();
        const bool isList = type && type->kind == GraphType::Kind::List;
        for (const Json& item : json.Items()) {
            if (item.IsNull())
                throw std::invalid_argument("null is no value here");
            // With a list type each item is checked against the item type. Otherwise items are
            // taken as they are, and only the check at the end can refuse the list.
            list->push_back(ReadValue(item, isList ? type->item : nullptr));
        }
        value = GraphValue(list);
        own = &GraphType::Of<std::shared_ptr<GraphList>>();
        break;
    }
    case Json::Kind::Object:
        throw std::invalid_argument("an object can't be a value");
    }
    if (type && !own->Fits(*type))
        throw std::invalid_argument(json.Dump() + " is a " + own->name + ", no " + type->name);
    return value;
}

// Lays the lists behind each other.
void GraphReader::Join() {
    std::vector<uint16_t> starts;
    for (const GraphDraft::List& list : draft.lists) {
        plan.lists.push_back(list.name);
        starts.push_back(uint16_t(plan.steps.size()));
        for (const GraphDraft::Line& line : list.lines) {
            // Kept as an index, since inserting may move the steps in memory. The target is known
            // only when the whole line is laid out.
            const size_t condition = plan.steps.size();
            if (!line.condition.empty())
                plan.steps.push_back({.kind = GraphStep::Kind::If, .value = line.condition.front()});
            plan.steps.insert(plan.steps.end(), line.steps.begin(), line.steps.end());
            if (!line.condition.empty())
                plan.steps[condition].target = uint16_t(plan.steps.size());
        }
        // A default step is a Return. It ends the list, and a failing condition in the last line
        // lands on it. If the first list has a line with a condition and two steps, then a line
        // with one step, they take 0 to 3, the If leads to 3, the Return is 4 and the next list
        // starts at 5.
        plan.steps.push_back({});
    }
    // This waits until all starts are known, as a list may try one that is laid behind it.
    for (GraphStep& step : plan.steps)
        if (step.kind == GraphStep::Kind::Try)
            step.target = starts[step.target];
    for (GraphPlan::Answer& answer : plan.answers)
        answer.step = starts[answer.list];
}

} // namespace Engine
