// What is to be seen in each pixel before any light falls on it: its colour, where it faces, how far away it is. The
// light is worked out from it once a pixel. That is what a processor needs: it works on whole blocks of pixels for each
// triangle that touches them, however small the triangle is, and whatever comes to hide it.
#pragma once

#include "engine/render/Surface.h"

#include <functional>

namespace Engine {

class UnlitPicture {
public:
    UnlitPicture(int width, int height);

    // Draws surfaces onto this target, of the same size, where its marks are `mark` as far as the bits of `mask` go,
    // and leaves `mark` there. `light` covers the picture with the shader that lights them.
    void Draw(const Surface& target, GLuint mark, GLuint mask, const std::function<void()>& surfaces,
              const std::function<void()>& light) const;

private:
    GlTexture colors, facings, distances;
    GlFramebuffer framebuffer;
};

} // namespace Engine
