// A small picture in memory on its way to the atlas: a glyph, an icon.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace Engine {

// Red, green, blue and opacity, the colours already multiplied by the opacity.
struct Pixel {
    uint8_t r = 0, g = 0, b = 0, a = 0;

    bool operator==(const Pixel&) const = default;
};

struct Stamp {
    int width = 0, height = 0;
    int left = 0, top = 0; // where its corner stands, seen from the pen on the baseline; y down
    std::vector<Pixel> pixels;

    Stamp() = default;
    Stamp(int width, int height) : width(width), height(height), pixels(size_t(width) * size_t(height)) {}

    bool IsEmpty() const { return pixels.empty(); }
    Pixel& At(int x, int y) { return pixels[size_t(y) * size_t(width) + size_t(x)]; }
    Pixel At(int x, int y) const { return pixels[size_t(y) * size_t(width) + size_t(x)]; }

    // The part that isn't empty, in the middle of the smallest square around it.
    Stamp Squared() const;
    // The same picture at another size, sharp when it gets smaller.
    Stamp Resized(int newWidth, int newHeight) const;
    // The silhouette in white, wider by that many pixels on every side.
    Stamp Grown(float radius) const;
};

} // namespace Engine
