// The C++ types of what graphs are given and give. With them every word of a graph is looked up in the right list
// ("Laundry" is a job and a room) and every mistake is found when the graph is read.
//
// A new kind of value is one specialisation of GraphForm.
#pragma once

#include "engine/graph/GraphValue.h"
#include "engine/runtime/Enum.h"

#include <optional>

namespace Engine {

template <class T>
struct GraphForm;

struct GraphType {
    enum class Kind { Any, Truth, Number, Text, Name, Thing, List };

    Kind kind = Kind::Any;
    std::string name;                     // "number", "ModuleId", "list of ModuleId"
    const std::type_info* type = nullptr; // of a name or a thing
    const GraphType* item = nullptr;      // of a list
    // What a word means where a name belongs; none when there is no such name.
    std::optional<GraphValue> (*find)(std::string_view word) = nullptr;
    // Whether it is part of an object of the scene, and so may stand for its other parts.
    bool isPart = false;

    template <class T>
    static const GraphType& Of() {
        static const GraphType type = GraphForm<std::remove_cvref_t<T>>::Type();
        return type;
    }
    // Whether both are the same class, however it is pointed to.
    bool IsSame(const GraphType& other) const {
        return kind == other.kind && type && other.type && *type == *other.type;
    }
    // Whether a value of this type may stand where the other is wanted.
    bool Fits(const GraphType& wanted) const;
};

template <>
struct GraphForm<GraphValue> {
    static GraphType Type() { return {.name = "anything"}; }
    static GraphValue To(const GraphValue& value) { return value; }
    static GraphValue From(const GraphValue& value) { return value; }
};

template <>
struct GraphForm<bool> {
    static GraphType Type() { return {.kind = GraphType::Kind::Truth, .name = "truth"}; }
    static GraphValue To(bool value) { return GraphValue(value); }
    static bool From(const GraphValue& value) { return value.IsTrue(); }
};

template <class T>
requires std::is_arithmetic_v<T>
struct GraphForm<T> {
    static GraphType Type() { return {.kind = GraphType::Kind::Number, .name = "number"}; }
    static GraphValue To(T value) { return GraphValue(double(value)); }
    static T From(const GraphValue& value) {
        const double* const number = value.Number();
        if constexpr (std::integral<T>)
            return number ? T(ToInt(*number)) : T();
        else
            return number ? T(*number) : T();
    }
};

template <>
struct GraphForm<std::string> {
    static GraphType Type() { return {.kind = GraphType::Kind::Text, .name = "text"}; }
    static GraphValue To(const std::string& value) { return GraphValue(value); }
    static std::string From(const GraphValue& value) { return value.Text() ? *value.Text() : std::string(); }
};

// Valid as long as the call that it is handed to.
template <>
struct GraphForm<std::string_view> : GraphForm<std::string> {
    static std::string_view From(const GraphValue& value) {
        return value.Text() ? std::string_view(*value.Text()) : std::string_view();
    }
};

// Enumerators go by their names, as numbers behind them.
template <class T>
requires std::is_enum_v<T>
struct GraphForm<T> {
    static GraphType Type() {
        return {.kind = GraphType::Kind::Name, .name = Class::ShortNameOf(typeid(T)), .type = &typeid(T), .find = Find};
    }
    static GraphValue To(T value) { return GraphValue(double(value)); }
    static T From(const GraphValue& value) { return T(GraphForm<int>::From(value)); }

private:
    static std::optional<GraphValue> Find(std::string_view word) {
        const std::optional<T> named = ParseEnum<T>(word);
        return named ? std::optional(To(*named)) : std::nullopt;
    }
};

template <class T>
struct GraphForm<T*> {
    using Own = std::remove_const_t<T>;

    static GraphType Type() {
        GraphType type{.kind = GraphType::Kind::Thing, .name = Class::ShortNameOf(typeid(T)), .type = &typeid(T)};
        if constexpr (requires { Own::FindNamed(std::string_view()); }) {
            type.kind = GraphType::Kind::Name;
            type.find = [](std::string_view word) {
                Own* const named = Own::FindNamed(word);
                return named ? std::optional(To(named)) : std::nullopt;
            };
        }
        type.isPart =
            std::derived_from<Own, Component> || std::same_as<Own, SceneObject> || !std::derived_from<Own, Trackable>;
        return type;
    }
    static GraphValue To(T* value) {
        if constexpr (std::derived_from<Own, Asset>)
            return GraphValue(static_cast<const Asset*>(value));
        else
            return GraphValue::Of(value);
    }
    static T* From(const GraphValue& value) { return value.As<Own>(); }
};

template <class T>
struct GraphForm<Ref<T>> : GraphForm<T*> {
    static GraphValue To(const Ref<T>& value) { return GraphForm<T*>::To(value.Get()); }
};

template <class T>
struct GraphForm<std::shared_ptr<T>> : GraphForm<T*> {
    static GraphValue To(const std::shared_ptr<T>& value) { return GraphForm<T*>::To(value.get()); }
};

template <class T>
struct GraphForm<std::vector<T>> {
    static GraphType Type() {
        const GraphType& item = GraphType::Of<T>();
        return {.kind = GraphType::Kind::List, .name = "list of " + item.name, .item = &item};
    }
    static GraphValue To(const std::vector<T>& values) {
        const auto list = std::make_shared<GraphList>();
        list->reserve(values.size());
        for (const T& value : values)
            list->push_back(GraphForm<T>::To(value));
        return GraphValue(list);
    }
    static std::vector<T> From(const GraphValue& value) {
        std::vector<T> values;
        if (const auto* const list = value.List(); list && *list)
            for (const GraphValue& item : **list)
                values.push_back(GraphForm<T>::From(item));
        return values;
    }
};

// The list itself, for those who go on changing it.
template <>
struct GraphForm<std::shared_ptr<GraphList>> {
    static GraphType Type() {
        return {.kind = GraphType::Kind::List, .name = "list", .item = &GraphType::Of<GraphValue>()};
    }
    static GraphValue To(const std::shared_ptr<GraphList>& value) { return GraphValue(value); }
    static std::shared_ptr<GraphList> From(const GraphValue& value) { return value.List() ? *value.List() : nullptr; }
};

} // namespace Engine
