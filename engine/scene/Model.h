// A model as it is written in files: a tree of simple shapes. The front of everything is +z, lengths are metres.
//
//     "stool": {"slots": {"seat": "coral"}, "nodes": [
//         {"cyl": [0.34, 0.22], "taper": 0.8, "color": "walnut"},
//         {"cyl": [0.5, 0.13], "at": [0, 0.2, 0], "round": 0.06, "color": "$seat"}]}
#pragma once

#include "engine/runtime/Class.h"
#include "engine/runtime/Geometry.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

// What the slots of a model hold: names of colours and of other models.
using Slots = std::map<std::string, std::string, std::less<>>;

// What is drawn on a floor.
enum class Pattern { None, Checker, Planks, Flags, Lawn, Water };
// The height of a shape that stands at its node's place.
enum class Anchor { Base, Middle, Top };

struct Solid {
    enum class Kind { Box, Cylinder, Ball, Ring };

    Kind kind;
    Vector3 size;
    float round;   // the radius of its edges
    float corner;  // a larger one for its corners seen from above
    Vector2 taper; // its width at the top divided by that at the bottom
    Anchor anchor;
};

struct ModelNode {
    // A node draws at most one shape.
    std::optional<Vector3> box;  // width, height, depth
    std::optional<Vector3> ball; // the same, or one diameter
    std::vector<float> cyl;      // diameter and height, or width, height and depth
    std::optional<Vector2> ring; // diameter and thickness; lies flat
    float round = 0.03f, corner = 0;
    Vector2 taper{1, 1};
    std::optional<Anchor> anchor; // balls and rings hang by their middle, all else stands
    std::string color = "white";  // a name of the palette
    float glow = 0;               // from 0 to 1, shines through the shade
    float evening = 0;            // the same, but only while the lamps are lit
    float light = 0;              // the radius of the light that it throws on the ground when evening comes
    Pattern pattern = Pattern::None;
    bool noshadow = false; // neither it nor what it holds casts one

    std::string name; // clips move nodes by their names
    Vector3 at, turn, scale{1, 1, 1};
    std::vector<ModelNode> kids;
    // Another model, or "none", with its slots filled. "$name" stands for what a slot of this model holds.
    std::string use;
    Slots with;
    struct Repeat {
        int n = 1;
        Vector3 step, turn;
        bool operator==(const Repeat&) const = default;
        static void Describe(Description<Repeat>& d);
    } repeat;

    static ModelNode Using(std::string model, Slots with = {});

    // None for a node without a shape; throws std::invalid_argument when it has several.
    std::optional<Solid> GetSolid() const;
    bool operator==(const ModelNode&) const = default;
    static void Describe(Description<ModelNode>& d);
};

struct Model {
    Slots slots; // what they hold unless the user fills them
    std::vector<ModelNode> nodes;

    static void Describe(Description<Model>& d);
};

// In files a text alone is a node that uses the model of that name.
template <>
struct TypeOf<ModelNode> {
    static Json Save(const ModelNode& node, Saver& saver);
    static void Load(ModelNode& node, const Json& json, Loader& loader);
};

} // namespace Engine
