// Colours along a way from 0 to 1.
#pragma once

#include "engine/runtime/Class.h"
#include "engine/runtime/Geometry.h"

#include <vector>

namespace Engine {

struct ColorGradient {
    struct Key {
        float time = 0;
        Color color;

        bool operator==(const Key&) const = default;
        static void Describe(Description<Key>& d);
    };
    std::vector<Key> keys; // in the order of their times

    // Between two keys the mix of both; before the first and behind the last theirs. White without any key.
    Color Evaluate(float time) const;

    bool operator==(const ColorGradient&) const = default;
    static void Describe(Description<ColorGradient>& d);
};

} // namespace Engine
