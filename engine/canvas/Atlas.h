// The one texture of the interface: every glyph and icon that was drawn, each kept once at each size in use.
#pragma once

#include "engine/canvas/Stamp.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace Engine {

// A picture in the atlas: its place there in pixels, and where its corner stands as seen from the pen.
struct Sprite {
    int16_t x = 0, y = 0, width = 0, height = 0;
    int16_t left = 0, top = 0;
};

class Atlas {
public:
    static constexpr int Width = 2048, MostHeight = 4096;

    // The picture kept under the key; the first time, the one that `draw()` returns as a Stamp.
    template <class Draw>
    Sprite Get(uint64_t key, const Draw& draw) {
        const auto known = sprites.find(key);
        return known != sprites.end() ? known->second : Add(key, draw());
    }
    Sprite Add(uint64_t key, const Stamp& stamp);
    void Clear();
    // Call between frames: an atlas that ran full starts anew, and whoever kept sprites of it asks again.
    void Tidy();
    // Grows whenever sprites lose their places.
    uint32_t Generation() const { return generation; }

    int Height() const { return height; }
    const Pixel* Row(int y) const { return &pixels[size_t(y) * Width]; }
    // The rows that changed since the last call: from first, up to but without last.
    struct Rows {
        int first, last;
    };
    Rows TakeChanges();
    Rows Used() const { return {0, penY + shelf}; }

private:
    std::unordered_map<uint64_t, Sprite> sprites;
    std::vector<Pixel> pixels;
    int height = 0;
    int penX = 0, penY = 0, shelf = 0; // pictures stand side by side on shelves as high as their highest
    Rows changed{MostHeight, 0};
    uint32_t generation = 1;
    bool isFull = false;
};

} // namespace Engine
