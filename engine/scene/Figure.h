// A model ready for use: its slots filled, its colours looked up, its tree laid flat. Parts hang on joints; only named
// nodes are joints, because only they can move.
#pragma once

#include "engine/scene/AnimationClip.h"
#include "engine/scene/Matrix.h"
#include "engine/scene/Model.h"

#include <span>
#include <string>
#include <vector>

namespace Engine {

// Where each joint of a figure is.
using Pose = std::vector<Matrix>;

// A clip at one moment. With a weight below 1 it only goes part of the way; one that lies over others moves the joints
// that it knows and leaves the rest to them.
struct PosedClip {
    const AnimationClip* clip;
    float phase = 0;
    float weight = 1;
    bool over = false;
};

struct Figure {
    struct Joint {
        std::string name;
        int parent;    // an earlier joint; -1 for the first, which is the figure itself
        Matrix hanger; // where it hangs, seen from its parent
        Vector3 at, turn, scale;
    };
    struct Part {
        Solid shape;
        int joint;
        Matrix place; // seen from its joint
        Color color;
        float glow;
        Pattern pattern;
        bool shadow;
        float evening = 0; // as glow, but only while lamps are lit
    };

    // Lights what is around it in the evening.
    struct Lamp {
        int joint;
        Vector3 at; // seen from its joint
        float radius;
        Color color;
    };

    std::vector<Joint> joints;
    std::vector<Part> parts;
    std::vector<Lamp> lamps;

    Pose PoseOf(std::span<const PosedClip> clips = {}) const;
    // Around all parts at rest.
    Bounds GetBounds() const;
};

} // namespace Engine
