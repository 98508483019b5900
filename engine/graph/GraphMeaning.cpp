#include "engine/graph/GraphMeaning.h"

#include "engine/runtime/Words.h"

#include <algorithm>

namespace Engine {
namespace {

using Kind = GraphExpression::Kind;
using Type = GraphType::Kind;

template <class... T>
[[noreturn]] void Refuse(const T&... parts) {
    std::string sentence;
    ((sentence += parts), ...);
    throw std::invalid_argument(sentence);
}

GraphExpression Constant(GraphValue value) {
    GraphExpression constant;
    constant.constant = std::move(value);
    return constant;
}

GraphExpression Joined(Kind kind, GraphExpression left, GraphExpression right) {
    GraphExpression joined;
    joined.kind = kind;
    joined.parts.push_back(std::move(left));
    joined.parts.push_back(std::move(right));
    return joined;
}

} // namespace

GraphExpression GraphMeaning::Condition(const GraphPhrase& phrase) {
    Found found = Find(phrase, nullptr);
    if (found.type && (found.type->kind == Type::Number || found.type->kind == Type::Text))
        Refuse("'", phrase.word, "' is a ", found.type->name, ", no condition");
    return std::move(found.value);
}

std::pair<uint16_t, GraphExpression> GraphMeaning::Assignment(const GraphPhrase& phrase) {
    const std::string& name = phrase.parts[0].word;
    if (phrase.parts[0].kind != GraphPhrase::Kind::Word || !name.starts_with('$') || name.find('.') != name.npos)
        Refuse("only a variable of the graph can be changed, not '", name, "'");
    const uint16_t variable = OwnVariable(name);
    Found found = Find(phrase.parts[1], plan.variables[variable].type);
    if (!plan.variables[variable].type)
        plan.variables[variable].type = found.type;
    return {variable, std::move(found.value)};
}

GraphMeaning::Found GraphMeaning::Find(const GraphPhrase& phrase, const GraphType* wanted) {
    Found found;
    switch (phrase.kind) {
    case GraphPhrase::Kind::Word:
        found = FindWord(phrase.word, wanted);
        break;
    case GraphPhrase::Kind::Call:
        found = Call(phrase, false);
        break;
    case GraphPhrase::Kind::Text:
        found = {Constant(GraphValue(phrase.word)), &GraphType::Of<std::string>()};
        break;
    case GraphPhrase::Kind::Number:
        found = {Constant(GraphValue(phrase.number)), &GraphType::Of<double>()};
        break;
    case GraphPhrase::Kind::Operator:
        found = Operation(phrase);
        break;
    }
    if (wanted && found.type && !found.type->Fits(*wanted))
        Refuse("'", phrase.word, "' is a ", found.type->name, ", no ", wanted->name);
    Learn(found, wanted);
    return found;
}

GraphMeaning::Found GraphMeaning::FindWord(const std::string& word, const GraphType* wanted) {
    if (word == "none")
        return {};
    if (word == "true" || word == "false")
        return {Constant(GraphValue(word == "true")), &GraphType::Of<bool>()};
    if (wanted && wanted->find)
        if (std::optional<GraphValue> named = wanted->find(word))
            return {Constant(std::move(*named)), wanted};
    if (!IsKnown({.word = word})) {
        if (wanted && wanted->find)
            Refuse("there is no ", wanted->name, " '", word, "'");
        Refuse("nobody knows what '", word, "' is");
    }
    std::vector<std::string_view> parts = WordsOf(word, '.');
    Found found = Begin(parts);
    for (const std::string_view member : parts)
        found = Member(found, member, {}, false);
    return found;
}

bool GraphMeaning::IsKnown(const GraphPhrase& phrase) const {
    if (phrase.kind != GraphPhrase::Kind::Word || phrase.word.starts_with('$') || phrase.word == "true" ||
        phrase.word == "false")
        return true;
    const std::string_view first = std::string_view(phrase.word).substr(0, phrase.word.find('.'));
    return first == "Self" || (table.Actor() && !table.FindMembers(first, table.Actor()).empty());
}

GraphMeaning::Found GraphMeaning::Begin(std::vector<std::string_view>& parts) {
    const auto take = [&](size_t count) { parts.erase(parts.begin(), parts.begin() + ptrdiff_t(count)); };
    const std::string first(parts.front());
    Found found;
    if (!first.starts_with('$')) {
        found.value.kind = Kind::Self;
        found.type = table.Actor() ? table.Actor() : &GraphType::Of<SceneObject*>();
        take(first == "Self" ? 1 : 0);
        return found;
    }
    const std::string second(parts.size() > 1 ? parts[1] : "");
    if (first == "$event") {
        if (!channel)
            Refuse("only the list of an event knows $event");
        const auto port = std::ranges::find(channel->ports, second, &GraphChannel::Port::key);
        if (port == channel->ports.end())
            Refuse(channel->name, " has no '", second, "'");
        found.value.kind = Kind::Port;
        found.value.index = uint16_t(port - channel->ports.begin());
        found.type = port->type;
        take(2);
        return found;
    }
    const std::string holder = first.substr(1);
    if (std::ranges::find(table.Holders(), holder) != table.Holders().end()) {
        const std::string name = holder + "." + second;
        const GraphKept* const kept = table.FindVariable(name);
        if (!kept)
            Refuse("nobody keeps a $", name);
        if (std::ranges::find(plan.kept, name) == plan.kept.end())
            plan.kept.push_back(name);
        found.value.kind = Kind::Kept;
        found.value.holder = uint16_t(kept->holder);
        found.value.index = uint16_t(kept->index);
        found.type = kept->type;
        take(2);
        return found;
    }
    found.value.kind = Kind::Own;
    found.value.index = OwnVariable(first);
    found.type = plan.variables[found.value.index].type;
    areRead[found.value.index] = true;
    take(1);
    return found;
}

uint16_t GraphMeaning::OwnVariable(std::string_view name) const {
    const auto variable = std::ranges::find(plan.variables, name.substr(1), &GraphPlan::Variable::name);
    if (variable == plan.variables.end())
        Refuse("there is no variable ", name);
    return uint16_t(variable - plan.variables.begin());
}

void GraphMeaning::Learn(Found& found, const GraphType* type) {
    if (found.type || !type || type->kind == Type::Any)
        return;
    found.type = type;
    if (found.value.kind == Kind::Own)
        plan.variables[found.value.index].type = type;
}

GraphMeaning::Found GraphMeaning::Operation(const GraphPhrase& phrase) {
    static const std::map<std::string_view, Kind> Kinds = {
        {"and", Kind::And}, {"or", Kind::Or}, {"+", Kind::Add}, {"-", Kind::Subtract}, {"*", Kind::Multiply}};
    if (phrase.word == "not") {
        Found found{{}, &GraphType::Of<bool>()};
        found.value.kind = Kind::Not;
        found.value.parts.push_back(Condition(phrase.parts[0]));
        return found;
    }
    const auto known = Kinds.find(phrase.word);
    if (known == Kinds.end())
        return Comparison(phrase);
    if (known->second == Kind::And || known->second == Kind::Or) {
        GraphExpression left = Condition(phrase.parts[0]);
        return {Joined(known->second, std::move(left), Condition(phrase.parts[1])), &GraphType::Of<bool>()};
    }
    const GraphType& number = GraphType::Of<double>();
    GraphExpression left = Value(phrase.parts[0], number);
    return {Joined(known->second, std::move(left), Value(phrase.parts[1], number)), &number};
}

GraphMeaning::Found GraphMeaning::Comparison(const GraphPhrase& phrase) {
    const GraphPhrase &left = phrase.parts[0], &right = phrase.parts[1];
    const GraphType& truth = GraphType::Of<bool>();
    if (phrase.word == "=")
        Refuse("'=' changes a variable; to compare, write 'is'");
    if (phrase.word == "in") {
        Found list = Find(right, nullptr);
        if (list.type && list.type->kind != Type::List)
            Refuse("'", right.word, "' is a ", list.type->name, ", no list");
        return {Joined(Kind::In, Find(left, list.type ? list.type->item : nullptr).value, std::move(list.value)),
                &truth};
    }
    if (phrase.word == "is") {
        // A name is looked up among those of the other side.
        const bool isLeftFirst = IsKnown(left);
        Found first = Find(isLeftFirst ? left : right, nullptr);
        Found second = Find(isLeftFirst ? right : left, first.type);
        Learn(first, second.type);
        return {Joined(Kind::Is, std::move(first.value), std::move(second.value)), &truth};
    }
    GraphExpression one = Value(left, GraphType::Of<double>());
    GraphExpression other = Value(right, GraphType::Of<double>());
    if (phrase.word.starts_with('>'))
        std::swap(one, other);
    return {Joined(phrase.word.ends_with('=') ? Kind::AtMost : Kind::Less, std::move(one), std::move(other)), &truth};
}

GraphMeaning::Found GraphMeaning::Call(const GraphPhrase& phrase, bool isStep) {
    if (const auto alone = table.FindMembers(phrase.word); !alone.empty())
        return Choose(alone, nullptr, phrase.parts, isStep);
    std::vector<std::string_view> parts = WordsOf(phrase.word, '.');
    Found owner = Begin(parts);
    if (parts.empty())
        Refuse("'", phrase.word, "' can't be called");
    for (size_t i = 0; i + 1 < parts.size(); i++)
        owner = Member(owner, parts[i], {}, false);
    return Member(owner, parts.back(), phrase.parts, isStep);
}

GraphMeaning::Found GraphMeaning::Member(const Found& owner, std::string_view name,
                                         const std::vector<GraphPhrase>& arguments, bool isStep) {
    if (!owner.type)
        Refuse("nothing says whose '", name, "' is meant");
    const auto overloads = table.FindMembers(name, owner.type);
    if (overloads.empty())
        Refuse(owner.type->name, " has no '", name, "'");
    return Choose(overloads, &owner, arguments, isStep);
}

GraphMeaning::Found GraphMeaning::Choose(const std::vector<const GraphMember*>& overloads, const Found* owner,
                                         const std::vector<GraphPhrase>& arguments, bool isStep) {
    const std::string& name = overloads.front()->name;
    if (overloads.front()->isVerb && !isStep)
        Refuse("'", name, "' is a verb, and verbs stand alone");
    if (!overloads.front()->result && !isStep)
        Refuse("'", name, "' gives nothing");
    std::string complaint;
    for (const GraphMember* const member : overloads) {
        const GraphPlan before = plan;
        try {
            Found found{{}, member->result};
            found.value.kind = Kind::Call;
            found.value.member = member;
            if (owner)
                found.value.parts.push_back(owner->value);
            Fill(found.value, arguments);
            if (member->makeMemory) {
                found.value.index = uint16_t(plan.nodes.size());
                plan.nodes.push_back(member);
            }
            return found;
        } catch (const std::invalid_argument& failure) {
            plan = before;
            if (complaint.empty())
                complaint = failure.what();
        }
    }
    Refuse(complaint);
}

void GraphMeaning::Fill(GraphExpression& call, const std::vector<GraphPhrase>& arguments) {
    const auto& parameters = call.member->parameters;
    std::vector<const GraphPhrase*> given(parameters.size());
    for (size_t i = 0; i < arguments.size(); i++) {
        const std::string& name = arguments[i].parameter;
        const size_t place =
            name.empty() ? i : size_t(std::ranges::find(parameters, name, &GraphParameter::name) - parameters.begin());
        if (place >= parameters.size())
            Refuse("'", call.member->name, "' takes no ", name.empty() ? "further argument" : "'" + name + "'");
        if (std::exchange(given[place], &arguments[i]))
            Refuse("'", parameters[place].name, "' is given twice");
    }
    for (size_t i = 0; i < parameters.size(); i++) {
        const GraphParameter& parameter = parameters[i];
        if (!given[i]) {
            if (!parameter.otherwise && !parameter.isResult)
                Refuse("'", call.member->name, "' needs '", parameter.name, "'");
            call.parts.push_back(Constant(parameter.otherwise.value_or(GraphValue())));
        } else if (parameter.isResult) {
            if (given[i]->kind != GraphPhrase::Kind::Word || !given[i]->word.starts_with('$'))
                Refuse("'", parameter.name, "' takes a variable of the graph");
            Found variable;
            variable.value.kind = Kind::Own;
            variable.value.index = OwnVariable(given[i]->word);
            variable.type = plan.variables[variable.value.index].type;
            if (variable.type && !parameter.type->Fits(*variable.type))
                Refuse(given[i]->word, " is a ", variable.type->name, ", no ", parameter.type->name);
            Learn(variable, parameter.type);
            call.parts.push_back(std::move(variable.value));
        } else {
            call.parts.push_back(Value(*given[i], *parameter.type));
        }
    }
}

} // namespace Engine
