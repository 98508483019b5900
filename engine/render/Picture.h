// A picture in memory: what was drawn, to be looked at or kept as a PNG file.
#pragma once

#include "engine/runtime/Geometry.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Engine {

struct Picture {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels; // red, green, blue, opacity; rows from the top down

    // Reads back what was drawn on the bound surface or window.
    static Picture Drawn(int width, int height);

    // Throws std::runtime_error when the file is none.
    static Picture ReadPng(const std::string& path);

    Color At(int x, int y) const;
    void WritePng(const std::string& path) const;
};

} // namespace Engine
