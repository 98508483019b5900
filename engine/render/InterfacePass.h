// Draws the interface's batch over whatever is there already, in as few calls as it takes.
#pragma once

#include "engine/canvas/Atlas.h"
#include "engine/canvas/Batch.h"
#include "engine/render/GlObjects.h"

namespace Engine {

class InterfacePass {
public:
    InterfacePass();
    // Onto the bound surface or window, whose size in pixels that is. Takes the atlas's changes along.
    void Draw(const Batch& batch, Atlas& atlas, int width, int height);

private:
    void Upload(Atlas& atlas, int screenHeight);
    void MakeRoom(size_t newQuads);

    GlProgram shapes, pictures; // apart: a processor would work out both for each pixel
    GlTexture texture;
    GlVertexArray corners;
    GlBuffer vertices, indices;
    int textureHeight = 0;
    size_t quads = 0;
};

} // namespace Engine
