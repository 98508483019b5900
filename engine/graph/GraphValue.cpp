/*
 * Tells what a value is, how it compares and how it reads, by asking which alternative the variant
 * holds. Something of the scene is kept as a reference with its object noted beside it. When it
 * goes, the variant still holds the Thing, so the reference is tested before the object is used.
 */
#include "engine/graph/GraphValue.h"

#include "engine/runtime/Numbers.h"

#include <algorithm>

namespace Engine {

// An object is noted as its own object and a component with the one it sits on, which makes the
// two equal. Anything else has none and is compared by itself.
GraphValue::Thing GraphValue::Hold(Trackable* thing) {
    if (auto* const object = dynamic_cast<SceneObject*>(thing))
        return {thing, object};
    const auto* const component = dynamic_cast<Component*>(thing);
    return {thing, component ? &component->Object() : nullptr};
}

bool GraphValue::IsNothing() const {
    const auto* const held = std::get_if<Thing>(&value);
    return held ? !held->thing : value.index() == 0;
}

bool GraphValue::IsTrue() const {
    if (const auto* const truth = std::get_if<bool>(&value))
        return *truth;
    if (const auto* const list = List())
        return *list && !(*list)->empty();
    // Only truths and lists can be there and yet false; the number 0 and an empty text are true.
    return !IsNothing();
}

SceneObject* GraphValue::Object() const {
    const auto* const held = std::get_if<Thing>(&value);
    return held && held->thing ? held->object : nullptr;
}

bool GraphValue::operator==(const GraphValue& other) const {
    // A thing that is gone equals a value that never was set, though the variant holds different
    // alternatives for them.
    if (IsNothing() || other.IsNothing())
        return IsNothing() && other.IsNothing();
    // Different alternatives are unequal, so the number 1 is not true. Lists are equal only when
    // they are the same list, not when their items match.
    return value == other.value;
}

bool GraphValue::IsIn(const GraphList& list) const {
    return std::ranges::find(list, *this) != list.end();
}

std::string GraphValue::ToText() const {
    if (const auto* const truth = std::get_if<bool>(&value))
        return *truth ? "true" : "false";
    if (const double* const number = Number())
        return FormatNumber(*number, "0.##");
    if (const std::string* const text = Text())
        return "'" + *text + "'";
    // The constructor leaves a null asset as nothing, so the pointer can be followed here.
    if (const auto* const asset = std::get_if<const Asset*>(&value))
        return (*asset)->Name();
    if (const SceneObject* const object = Object())
        return object->name;
    // Reached only by things without an object; a component has already answered with the name of
    // its object.
    if (const auto* const held = std::get_if<Thing>(&value); held && held->thing)
        return Class::ShortNameOf(typeid(*held->thing.Get()));
    if (const auto* const list = List(); list && *list) {
        std::string text;
        for (const GraphValue& item : **list)
            text += (text.empty() ? "" : ", ") + item.ToText();
        return "[" + text + "]";
    }
    return "none";
}

} // namespace Engine
