/*
 * Packs stamps side by side into one array of pixels that grows downwards, and remembers under
 * each key where its picture went. Add() also widens the range of changed rows, which
 * TakeChanges() hands out and empties. Once the greatest height is reached, Add() only raises a
 * flag, and sprites given out before stay valid until Tidy() clears everything and raises the
 * generation.
 */
#include "engine/canvas/Atlas.h"

#include <algorithm>
#include <utility>

namespace Engine {

Sprite Atlas::Add(uint64_t key, const Stamp& stamp) {
    Sprite sprite{.width = int16_t(stamp.width),
                  .height = int16_t(stamp.height),
                  .left = int16_t(stamp.left),
                  .top = int16_t(stamp.top)};
    // Remembered as an empty sprite, so that Get() does not draw it again each time. A width of
    // 2048 is already too much, as the clear pixel beside it needs room too.
    if (stamp.IsEmpty() || stamp.width >= Width)
        return sprites[key] = {};
    if (penX + stamp.width + 1 > Width)
        penX = 0, penY += std::exchange(shelf, 0);
    const int bottom = penY + stamp.height + 1; // one clear pixel between neighbours
    if (bottom > MostHeight) {
        // Nothing is kept under the key here, so the picture is drawn anew when it is asked for
        // after Tidy().
        isFull = true;
        return {};
    }
    if (bottom > height) {
        height = bottom;
        pixels.reserve(size_t(MostHeight) * Width); // no memory is taken before it is used
        pixels.resize(size_t(height) * Width);
    }
    sprite.x = int16_t(penX), sprite.y = int16_t(penY);
    for (int y = 0; y < stamp.height; y++)
        std::copy_n(&stamp.pixels[size_t(y) * size_t(stamp.width)], stamp.width,
                    &pixels[size_t(penY + y) * Width + size_t(penX)]);
    changed = {std::min(changed.first, penY), std::max(changed.last, bottom)};
    penX += stamp.width + 1;
    shelf = std::max(shelf, stamp.height + 1);
    return sprites[key] = sprite;
}

void Atlas::Clear() {
    sprites.clear();
    std::ranges::fill(pixels, Pixel{});
    penX = penY = shelf = 0;
    changed = {0, height};
    generation++;
    isFull = false;
}

void Atlas::Tidy() {
    if (isFull)
        Clear();
}

Atlas::Rows Atlas::TakeChanges() {
    // First at MostHeight and last at 0 mean that nothing changed: the next Add() replaces both
    // through min and max. The line below turns that state into the empty range 0 to 0.
    const Rows rows = std::exchange(changed, Rows{MostHeight, 0});
    return {std::min(rows.first, rows.last), rows.last};
}

} // namespace Engine
