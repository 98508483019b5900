#include "engine/scene/Model.h"

#include "engine/runtime/Json.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace Engine {
namespace {

// A number for all three directions, or one for each.
Vector3 ReadVector(const Json& value) {
    if (value.IsNumber()) {
        const float all = float(value.AsNumber());
        return {all, all, all};
    }
    const Json::List& items = value.Items();
    if (items.size() != 3)
        throw std::runtime_error("Three numbers are needed here.");
    return {float(items[0].AsNumber()), float(items[1].AsNumber()), float(items[2].AsNumber())};
}

Vector2 ReadPair(const Json& value) {
    if (value.IsNumber())
        return {float(value.AsNumber()), float(value.AsNumber())};
    const Json::List& items = value.Items();
    if (items.size() != 2)
        throw std::runtime_error("Two numbers are needed here.");
    return {float(items[0].AsNumber()), float(items[1].AsNumber())};
}

template <class T, size_t N>
T ReadName(const Json& value, const std::array<std::pair<std::string_view, T>, N>& names) {
    for (const auto& [name, meaning] : names)
        if (name == value.AsText())
            return meaning;
    throw std::runtime_error("\"" + value.AsText() + "\" is none of the names that may stand here.");
}

constexpr std::array<std::pair<std::string_view, float>, 3> Anchors{{{"base", 0}, {"mid", 0.5f}, {"top", 1}}};
constexpr std::array<std::pair<std::string_view, Pattern>, 5> Patterns{{{"checker", Pattern::Checker},
                                                                        {"planks", Pattern::Planks},
                                                                        {"flags", Pattern::Flags},
                                                                        {"lawn", Pattern::Lawn},
                                                                        {"water", Pattern::Water}}};

Shape ReadShape(std::string_view kind, const Json& value) {
    if (kind == "box")
        return {.kind = Shape::Kind::Box, .size = ReadVector(value)};
    if (kind == "ball")
        return {.kind = Shape::Kind::Ball, .size = ReadVector(value), .anchor = 0.5f};
    if (kind == "ring") {
        const Vector2 size = ReadPair(value);
        return {.kind = Shape::Kind::Ring, .size = {size.x, size.y, size.x}, .anchor = 0.5f};
    }
    if (value.Items().size() == 3)
        return {.kind = Shape::Kind::Cylinder, .size = ReadVector(value)};
    const Vector2 size = ReadPair(value);
    return {.kind = Shape::Kind::Cylinder, .size = {size.x, size.y, size.x}};
}

bool IsShape(std::string_view key) {
    return key == "box" || key == "cyl" || key == "ball" || key == "ring";
}

} // namespace

Slots::Slots(const Json& record) {
    for (const auto& [slot, value] : record.Members())
        Set(slot, value.AsText());
}

const std::string* Slots::Find(std::string_view slot) const {
    const auto found = std::ranges::find(values, slot, &std::pair<std::string, std::string>::first);
    return found == values.end() ? nullptr : &found->second;
}

void Slots::Set(std::string_view slot, std::string value) {
    const auto found = std::ranges::find(values, slot, &std::pair<std::string, std::string>::first);
    if (found == values.end())
        values.emplace_back(slot, std::move(value));
    else
        found->second = std::move(value);
}

ModelNode::ModelNode(const Json& record, const std::string& where) {
    std::string key;
    try {
        // The shape comes first, whatever the order in the file: other keys change it.
        for (const auto& member : record.Members())
            if (IsShape(key = member.key)) {
                if (shape)
                    throw std::runtime_error("A node draws only one shape.");
                shape = ReadShape(key, member.value);
            }
        const auto changed = [this]() -> Shape& {
            if (!shape)
                throw std::runtime_error("This needs a shape in the same node.");
            return *shape;
        };
        for (const auto& member : record.Members()) {
            const Json& value = member.value;
            key = member.key;
            if (IsShape(key))
                continue;
            if (key == "name")
                name = value.AsText();
            else if (key == "at")
                at = ReadVector(value);
            else if (key == "turn")
                turn = ReadVector(value);
            else if (key == "scale")
                scale = ReadVector(value);
            else if (key == "round")
                changed().round = float(value.AsNumber());
            else if (key == "corner")
                changed().corner = float(value.AsNumber());
            else if (key == "taper")
                changed().taper = ReadPair(value);
            else if (key == "anchor")
                changed().anchor = ReadName(value, Anchors);
            else if (key == "color")
                color = value.AsText();
            else if (key == "glow")
                glow = float(value.AsNumber());
            else if (key == "pattern")
                pattern = ReadName(value, Patterns);
            else if (key == "noshadow")
                shadow = !value.AsBool();
            else if (key == "use")
                use = value.AsText();
            else if (key == "with")
                with = Slots(value);
            else if (key == "repeat") {
                for (const auto& [part, amount] : value.Members())
                    if (part == "n")
                        repeat = int(amount.AsInteger());
                    else if (part == "step")
                        repeatStep = ReadVector(amount);
                    else if (part == "turn")
                        repeatTurn = ReadVector(amount);
                    else
                        throw std::runtime_error("\"" + part + "\" is no part of it.");
            } else if (key == "kids")
                for (const Json& kid : value.Items())
                    kids.emplace_back(kid, where + ".kids[" + std::to_string(kids.size()) + "]");
            else
                throw std::runtime_error("A model's node has no such key.");
        }
    } catch (const std::runtime_error& error) {
        if (std::string_view(error.what()).starts_with(where))
            throw; // a kid's, which names its place already
        throw std::runtime_error(where + "." + key + ": " + error.what());
    }
}

Model::Model(const Json& record, const std::string& where) {
    for (const auto& [key, value] : record.Members())
        if (key == "slots")
            slots = Slots(value);
        else if (key == "nodes")
            for (const Json& node : value.Items())
                nodes.emplace_back(node, where + "[" + std::to_string(nodes.size()) + "]");
        else
            throw std::runtime_error(where + "." + key + ": A model has no such key.");
}

} // namespace Engine
