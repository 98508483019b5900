// Parts of a picture in small squares. Whatever a shader works out there costs once a pixel, however many things
// overlap.
#pragma once

#include "engine/render/GlObjects.h"
#include "engine/render/Outline.h"

#include <vector>

namespace Engine {

class Squares {
public:
    static constexpr int Size = 16; // pixels

    Squares();
    // Begins anew: none of this picture.
    void Clear(const CameraView& view);
    // All that this outline touches, with so many pixels around it.
    void Add(const Outline& outline, float margin);
    // With the program in use, whose vertex shader is PictureShaders::SquareVertex.
    void Draw() const;

private:
    GlVertexArray array;
    GlBuffer places;
    CameraView view;
    int columns = 0, rows = 0;
    std::vector<uint8_t> touched;
};

} // namespace Engine
