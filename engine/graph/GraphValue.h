// What graphs reckon with: nothing, a truth, a number, a text, an asset, something of the scene, or a list of these.
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/scene/SceneObject.h"

#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace Engine {

class GraphValue;
// Graphs hold the list itself: whoever made it may go on changing it.
using GraphList = std::vector<GraphValue>;

class GraphValue {
public:
    GraphValue() = default;
    explicit GraphValue(bool truth) : value(truth) {}
    explicit GraphValue(double number) : value(number) {}
    explicit GraphValue(std::string text) : value(std::move(text)) {}
    explicit GraphValue(std::shared_ptr<GraphList> list) : value(std::move(list)) {}
    explicit GraphValue(const Asset* asset) {
        if (asset)
            value = asset;
    }
    // An object of the scene, one of its components, or anything else that has a lifetime.
    template <class T>
    static GraphValue Of(T* thing);

    // What has left the scene is nothing.
    bool IsNothing() const;
    // Nothing is false, and so is an empty list.
    bool IsTrue() const;
    const double* Number() const { return std::get_if<double>(&value); }
    const std::string* Text() const { return std::get_if<std::string>(&value); }
    const std::shared_ptr<GraphList>* List() const { return std::get_if<std::shared_ptr<GraphList>>(&value); }

    // The object that it is or sits on; none for all else.
    SceneObject* Object() const;
    // The value as a T; none when it isn't one. Every part of an object can be had from any other.
    template <class T>
    T* As() const;

    // Two parts of one object are equal.
    bool operator==(const GraphValue& other) const;
    bool IsIn(const GraphList& list) const;

    // As people read it: "12.5", "Kitchen", "none".
    std::string ToText() const;

private:
    struct Thing {
        Ref<Trackable> thing;
        SceneObject* object; // lives as long as the thing does
        bool operator==(const Thing& other) const { return object ? object == other.object : thing == other.thing; }
    };
    static Thing Hold(Trackable* thing);

    std::variant<std::monostate, bool, double, std::string, const Asset*, Thing, std::shared_ptr<GraphList>> value;
};

template <class T>
GraphValue GraphValue::Of(T* thing) {
    static_assert(std::is_polymorphic_v<T>, "Graphs hold only what has a lifetime: let it derive from Trackable.");
    GraphValue made;
    if (!thing)
        return made;
    auto* const changeable = const_cast<std::remove_const_t<T>*>(thing);
    if constexpr (std::derived_from<T, Component>)
        made.value = Thing{static_cast<Trackable*>(changeable), &changeable->Object()};
    else if constexpr (std::derived_from<T, Trackable>)
        made.value = Hold(changeable);
    else if (auto* const trackable = dynamic_cast<Trackable*>(changeable))
        made.value = Hold(trackable);
    else
        throw std::logic_error("Graphs hold only what has a lifetime: let " + Class::NameOf(typeid(*thing)) +
                               " derive from Trackable.");
    return made;
}

template <class T>
T* GraphValue::As() const {
    if constexpr (std::derived_from<T, Asset>) {
        const auto* const held = std::get_if<const Asset*>(&value);
        return held ? dynamic_cast<T*>(const_cast<Asset*>(*held)) : nullptr;
    } else {
        const auto* const held = std::get_if<Thing>(&value);
        Trackable* const thing = held ? held->thing.Get() : nullptr;
        if (!thing)
            return nullptr;
        if constexpr (std::same_as<T, SceneObject>)
            return held->object;
        else {
            if constexpr (std::derived_from<T, Trackable>)
                if (typeid(*thing) == typeid(T))
                    return static_cast<T*>(thing);
            if (T* const same = dynamic_cast<T*>(thing))
                return same;
            return held->object ? held->object->template Get<T>() : nullptr;
        }
    }
}

} // namespace Engine
