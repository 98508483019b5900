// What graphs may say: the events they hear, what they may ask and do, and the values that are kept for them. Each
// floor registers its own when the program starts.
//
//     GraphTable::Events<EventUnitCome, EventUnitIntent>();
//     GraphTable::Verb("Go", &UnitView::Go, {"moduleId", {"moveSpeed", MoveSpeed::Unchanged}});
//     GraphTable::Member("IsPersistent", &UnitView::IsPersistent);
//     GraphTable::Variable<std::vector<JobId*>>("location.activeJobIds");
//
// Overloads stand side by side; a graph's arguments tell them apart.
#pragma once

#include "engine/graph/GraphEvent.h"
#include "engine/graph/GraphMember.h"

#include <map>

namespace Engine {

// A value that the program keeps for graphs: "food" of "unit".
struct GraphKept {
    size_t holder; // the number of its GraphVariables' name
    size_t index;  // among those of the same name
    const GraphType* type;
};

class GraphTable {
public:
    using Parameters = GraphMember::Parameters;

    GraphTable();
    static GraphTable& Current() { return Program::Part<GraphTable>(); }

    template <class... TEvent>
    static void Events() {
        (Current().Add(TEvent::Channel()), ...);
    }

    // What the units do that have graphs. It begins, or finds nothing and gives false; then the graph goes on trying.
    // All verbs belong to one class, whose members a graph calls without naming anybody.
    template <class T = void, class M>
    static void Verb(const std::string& name, M method, Parameters parameters = {}) {
        using Owner = typename Signature<T, M>::Owner;
        GraphMember verb = Signature<T, M>::Of(name, method, parameters);
        verb.isVerb = true;
        Current().SetActor(*verb.owner, [](SceneObject& object) { return GraphForm<Owner*>::To(object.Get<Owner>()); });
        Current().Add(std::move(verb));
    }
    // What can be asked of something, or done to it at once. T is the class that has it; a method of a base needs it.
    template <class T = void, class M>
    static void Member(const std::string& name, M method, Parameters parameters = {}) {
        Current().Add(Signature<T, M>::Of(name, method, parameters));
    }
    template <class R, class... A>
    static void Function(const std::string& name, R (*function)(A...), Parameters parameters = {}) {
        Current().Add(GraphMember::OfFunction(name, function, parameters));
    }
    // Something with a memory: every unit has a T of its own for each place where its graph names it. Called by the
    // full name of the class or its last part.
    template <class T, class M>
    static void Node(M method, Parameters parameters) {
        Current().Add(Signature<T, M>::OfNode(Class::NameOf(typeid(T)), method, parameters));
    }
    // The same for what begins something, or finds nothing.
    template <class T, class M>
    static void VerbNode(M method, Parameters parameters) {
        GraphMember node = Signature<T, M>::OfNode(Class::NameOf(typeid(T)), method, parameters);
        node.isVerb = true;
        Current().Add(std::move(node));
    }
    // "unit.food": the value "food" of the GraphVariables named "unit".
    template <class T>
    static void Variable(const std::string& name) {
        Current().Add(name, GraphType::Of<T>());
    }

    // By the full name or its last part; none when there is no such event.
    GraphChannel* FindEvent(std::string_view name) const;
    // All overloads; without an owner those that stand alone.
    std::vector<const GraphMember*> FindMembers(std::string_view name, const GraphType* owner = nullptr) const;
    const GraphKept* FindVariable(std::string_view name) const;
    // The names of GraphVariables, by their numbers.
    const std::vector<std::string>& Holders() const { return holders; }
    // How many values there are in one of them.
    size_t CountOf(size_t holder) const;

    // The class that has the verbs; none when there are none.
    const GraphType* Actor() const { return actor; }
    GraphValue ActorOn(SceneObject& object) const { return findActor ? findActor(object) : GraphValue::Of(&object); }

private:
    template <class T, class M>
    struct Signature;

    void Add(GraphChannel& channel);
    void Add(GraphMember member);
    void Add(const std::string& name, const GraphType& type);
    void SetActor(const GraphType& type, GraphValue (*find)(SceneObject&));

    std::map<std::string, GraphChannel*, std::less<>> events; // by the last part of their names
    std::multimap<std::string, std::unique_ptr<const GraphMember>, std::less<>> members; // likewise
    std::map<std::string, GraphKept, std::less<>> variables;
    std::vector<std::string> holders;
    const GraphType* actor = nullptr;
    GraphValue (*findActor)(SceneObject&) = nullptr;
};

// Takes the type of a method apart.
template <class T, class R, class C, class... A>
struct GraphTable::Signature<T, R (C::*)(A...)> {
    using Owner = std::conditional_t<std::is_void_v<T>, C, T>;
    static GraphMember Of(const std::string& name, auto method, Parameters parameters) {
        return GraphMember::Of<Owner, R, A...>(name, method, parameters);
    }
    static GraphMember OfNode(const std::string& name, auto method, Parameters parameters) {
        return GraphMember::OfNode<Owner, R, A...>(name, method, parameters);
    }
};
template <class T, class R, class C, class... A>
struct GraphTable::Signature<T, R (C::*)(A...) const> : Signature<T, R (C::*)(A...)> {};
template <class T, class R, class C, class... A>
struct GraphTable::Signature<T, R (*)(C&, A...)> : Signature<T, R (C::*)(A...)> {};

} // namespace Engine
