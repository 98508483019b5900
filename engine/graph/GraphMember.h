// How graphs call C++: a method or function becomes a member with named parameters, whatever its types are.
//
// A parameter that is a pointer may be given nothing; for one that is a reference the call fails then. A reference to a
// changeable value ("Fightable*& enemy") gives a second result, which the graph keeps in a variable or leaves.
#pragma once

#include "engine/graph/GraphType.h"

#include <functional>
#include <tuple>

namespace Engine {

// What a parameter is called, and the value it has when a graph gives none.
struct GraphParameter {
    GraphParameter(const char* name) : name(name) {}
    template <class T>
    GraphParameter(const char* name, T value) : name(name) {
        if constexpr (std::same_as<T, std::nullptr_t>)
            otherwise = GraphValue();
        else if constexpr (std::convertible_to<T, std::string>)
            otherwise = GraphValue(std::string(value));
        else
            otherwise = GraphForm<T>::To(value);
    }

    std::string name;
    std::optional<GraphValue> otherwise;
    const GraphType* type = nullptr;
    bool isResult = false;
};

struct GraphMember {
    using Parameters = std::initializer_list<GraphParameter>;
    static constexpr size_t MostParameters = 8;

    std::string name;
    const GraphType* owner = nullptr; // whom it is asked of; none: it stands alone
    std::vector<GraphParameter> parameters;
    const GraphType* result = nullptr; // none: it gives nothing
    bool isVerb = false;
    std::shared_ptr<void> (*makeMemory)() = nullptr; // of a node

    // Second results are written over their arguments.
    std::function<GraphValue(const GraphValue& owner, void* memory, GraphValue* arguments)> call;

    // A verb without a result can't find nothing.
    bool AlwaysBegins() const { return isVerb && !result; }

    // A method of T, or a function that takes a T& first. Asked of nobody it gives nothing.
    template <class T, class R, class... A, class Method>
    static GraphMember Of(const std::string& name, Method method, Parameters parameters) {
        GraphMember member = Describe<R, A...>(name, parameters);
        member.owner = &GraphType::Of<T*>();
        member.call = [method](const GraphValue& owner, void*, GraphValue* arguments) {
            T* const asked = owner.As<T>();
            return asked ? Call<R, A...>(arguments, std::index_sequence_for<A...>(), method, *asked) : GraphValue();
        };
        return member;
    }
    // A method of a T that is made for it alone.
    template <class T, class R, class... A, class Method>
    static GraphMember OfNode(const std::string& name, Method method, Parameters parameters) {
        GraphMember member = Describe<R, A...>(name, parameters);
        member.makeMemory = [] { return std::shared_ptr<void>(std::make_shared<T>()); };
        member.call = [method](const GraphValue&, void* memory, GraphValue* arguments) {
            return Call<R, A...>(arguments, std::index_sequence_for<A...>(), method, *static_cast<T*>(memory));
        };
        return member;
    }
    template <class R, class... A>
    static GraphMember OfFunction(const std::string& name, R (*function)(A...), Parameters parameters) {
        GraphMember member = Describe<R, A...>(name, parameters);
        member.call = [function](const GraphValue&, void*, GraphValue* arguments) {
            return Call<R, A...>(arguments, std::index_sequence_for<A...>(), function);
        };
        return member;
    }

private:
    // Objects travel as pointers, all else by value.
    template <class A>
    static constexpr bool IsObject = std::is_lvalue_reference_v<A>&& std::is_polymorphic_v<std::remove_reference_t<A>>;
    template <class A>
    using Kept = std::conditional_t<IsObject<A>, std::remove_reference_t<A>*, std::remove_cvref_t<A>>;
    template <class A>
    static constexpr bool IsResult =
        std::is_lvalue_reference_v<A> && !std::is_const_v<std::remove_reference_t<A>> && !IsObject<A>;

    template <class A>
    static A Pass(Kept<A>& kept) {
        if constexpr (!IsObject<A>)
            return static_cast<A>(kept);
        else if (kept)
            return *kept;
        else
            throw std::invalid_argument("there is no " + GraphType::Of<Kept<A>>().name + " to do it with");
    }

    template <class A>
    static void GiveBack([[maybe_unused]] GraphValue& argument, [[maybe_unused]] const Kept<A>& kept) {
        if constexpr (IsResult<A>)
            argument = GraphForm<Kept<A>>::To(kept);
    }

    template <class R, class... A, size_t... I, class Method, class... Owner>
    static GraphValue Call([[maybe_unused]] GraphValue* arguments, std::index_sequence<I...>, Method method,
                           Owner&... owner) {
        std::tuple<Kept<A>...> kept{GraphForm<Kept<A>>::From(arguments[I])...};
        GraphValue result;
        if constexpr (std::is_void_v<R>)
            std::invoke(method, owner..., Pass<A>(std::get<I>(kept))...);
        else if constexpr (IsObject<R>)
            result = GraphForm<Kept<R>>::To(&std::invoke(method, owner..., Pass<A>(std::get<I>(kept))...));
        else
            result = GraphForm<Kept<R>>::To(std::invoke(method, owner..., Pass<A>(std::get<I>(kept))...));
        (GiveBack<A>(arguments[I], std::get<I>(kept)), ...);
        return result;
    }

    template <class R, class... A>
    static GraphMember Describe(const std::string& name, Parameters parameters) {
        static_assert(sizeof...(A) <= MostParameters);
        GraphMember member;
        member.name = name;
        member.parameters = parameters;
        if (parameters.size() != sizeof...(A))
            throw std::logic_error(name + " has " + std::to_string(sizeof...(A)) + " parameters; name each of them.");
        size_t i = 0;
        ((member.parameters[i].type = &GraphType::Of<Kept<A>>(), member.parameters[i++].isResult = IsResult<A>), ...);
        if constexpr (!std::is_void_v<R>)
            member.result = &GraphType::Of<Kept<R>>();
        return member;
    }
};

} // namespace Engine
