// Something to draw on that isn't a window: a colour texture, with depth behind it if asked for.
#pragma once

#include "engine/render/GlObjects.h"

#include <optional>

namespace Engine {

class Surface {
public:
    // With several samples a pixel, edges come out smooth.
    Surface(int width, int height, bool withDepth = false, int samples = 1);

    int Width() const { return width; }
    int Height() const { return height; }
    GLuint Texture() const { return color; }
    GLuint Framebuffer() const { return framebuffer; }
    // What is drawn from now on goes here, onto the whole of it.
    void Bind() const;
    // Brings what was drawn into the texture. Only surfaces with several samples need it.
    void Resolve() const;

private:
    struct Samples {
        GlRenderbuffer color, depth;
        GlFramebuffer framebuffer;
    };

    int width, height;
    GlTexture color;
    std::optional<GlTexture> depth;
    GlFramebuffer framebuffer;
    std::optional<Samples> samples;
};

} // namespace Engine
