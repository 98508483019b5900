// Something to draw on that isn't a window: textures of colours, with depth behind them if asked for, and with marks
// for parts of it where there is one sample a pixel.
#pragma once

#include "engine/render/GlObjects.h"

#include <optional>
#include <vector>

namespace Engine {

class Surface {
public:
    // With several samples a pixel, edges come out smooth. Shaders may give more than one colour a pixel, which is for
    // surfaces with one sample.
    Surface(int width, int height, bool withDepth = false, int samples = 1, int colors = 1);

    int Width() const { return width; }
    int Height() const { return height; }
    GLuint Texture(size_t number = 0) const { return colors[number]; }
    GLuint Depth() const { return *depth; }
    // What is drawn from now on goes here, onto the whole of it.
    void Bind() const;
    // Brings what was drawn into the texture. Only surfaces with several samples need it.
    void Resolve() const;
    // Takes over what another one of the same size shows, so many pixels further to the right and up, as far as both
    // have it.
    void Copy(const Surface& from, int right = 0, int up = 0) const;

private:
    struct Samples {
        GlRenderbuffer color, depth;
        GlFramebuffer framebuffer;
    };

    int width, height;
    std::vector<GlTexture> colors;
    std::optional<GlTexture> depth;
    GlFramebuffer framebuffer;
    std::optional<Samples> samples;
};

} // namespace Engine
