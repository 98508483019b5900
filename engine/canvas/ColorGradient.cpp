/*
 * Finds the first key that lies behind the given time and mixes its colour with that of the key
 * before it, which is why the keys must be sorted.
 */
#include "engine/canvas/ColorGradient.h"

namespace Engine {

Color ColorGradient::Evaluate(float time) const {
    if (keys.empty())
        return {};
    for (size_t i = 0; i < keys.size(); i++)
        if (time < keys[i].time) {
            if (i == 0)
                return keys.front().color;
            const Key &before = keys[i - 1], &after = keys[i];
            // Here before.time <= time < after.time, so the divisor is above 0 even if keys share
            // a time. Between keys at 0.2 and 0.6, a time of 0.3 takes a quarter of the later
            // colour.
            return Mix(before.color, after.color, (time - before.time) / (after.time - before.time));
        }
    return keys.back().color;
}

void ColorGradient::Key::Describe(Description<Key>& d) {
    d.Both("time", &Key::time);
    d.Both("color", &Key::color);
}

void ColorGradient::Describe(Description<ColorGradient>& d) {
    d.Both("keys", &ColorGradient::keys);
}

} // namespace Engine
