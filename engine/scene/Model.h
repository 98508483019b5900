// A model as it is written in files: a tree of simple shapes. The front of everything is +z, lengths are metres.
//
//     "stool": {"slots": {"seat": "coral"}, "nodes": [
//         {"cyl": [0.34, 0.22], "taper": 0.8, "color": "walnut"},
//         {"cyl": [0.5, 0.13], "at": [0, 0.2, 0], "round": 0.06, "color": "$seat"}]}
//
// A node draws at most one shape: "box" [width, height, depth], "cyl" [diameter, height] or [width, height, depth],
// "ball" diameter or [width, height, depth], "ring" [diameter, thickness]. "round" is the radius of its edges, "corner"
// a larger one seen from above, "taper" its width at the top divided by that at the bottom (one number or x and z).
// "anchor" says which point stands at "at": "base", "mid" or "top". "color" names a colour of the palette, "glow" makes
// it shine, "pattern" draws a floor on it, "noshadow" keeps it from casting one.
// Any node has a place ("at", "turn", "scale"), "kids", a "name" by which clips move it, a "repeat" {n, step, turn},
// and "use", another model, with its slots filled by "with". "$name" stands for what a slot holds.
#pragma once

#include "engine/runtime/Geometry.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class Json;

enum class Pattern { None, Checker, Planks, Flags, Lawn, Water };

struct Shape {
    enum class Kind { Box, Cylinder, Ball, Ring };

    Kind kind = Kind::Box;
    Vector3 size; // a ring's: diameter, thickness, diameter
    float round = 0.03f;
    float corner = 0;
    Vector2 taper{1, 1};
    float anchor = 0; // the height that stands at the node's place: 0 base, 0.5 middle, 1 top

    bool operator==(const Shape&) const = default;
};

// What the slots of a model hold: names of colours and of models.
class Slots {
public:
    Slots() = default;
    Slots(const Json& record);

    const std::string* Find(std::string_view slot) const;
    void Set(std::string_view slot, std::string value);
    auto begin() const { return values.begin(); }
    auto end() const { return values.end(); }
    bool operator==(const Slots&) const = default;

private:
    std::vector<std::pair<std::string, std::string>> values;
};

struct ModelNode {
    ModelNode() = default;
    // Anything but a node as described above is a std::runtime_error that names the place.
    ModelNode(const Json& record, const std::string& where);

    std::string name;
    Vector3 at, turn, scale{1, 1, 1};
    std::optional<Shape> shape;
    std::string color = "white";
    float glow = 0;
    Pattern pattern = Pattern::None;
    bool shadow = true;
    std::string use;
    Slots with;
    int repeat = 1;
    Vector3 repeatStep, repeatTurn;
    std::vector<ModelNode> kids;
};

struct Model {
    Model(const Json& record, const std::string& where);

    Slots slots; // what they hold unless a user fills them
    std::vector<ModelNode> nodes;
};

} // namespace Engine
