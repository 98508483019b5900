// Something to draw on that isn't a window: a colour texture, with depth behind it if asked for.
#pragma once

#include "engine/render/GlObjects.h"

#include <optional>

namespace Engine {

class Surface {
public:
    Surface(int width, int height, bool withDepth = false);

    int Width() const { return width; }
    int Height() const { return height; }
    GLuint Texture() const { return color; }
    GLuint Framebuffer() const { return framebuffer; }
    // What is drawn from now on goes here, onto the whole of it.
    void Bind() const;

private:
    int width, height;
    GlTexture color;
    std::optional<GlTexture> depth;
    GlFramebuffer framebuffer;
};

} // namespace Engine
