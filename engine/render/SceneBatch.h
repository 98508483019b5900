// A mesh on the graphics side.
#pragma once

#include "engine/render/GlObjects.h"
#include "engine/render/SceneMesh.h"

namespace Engine {

class SceneBatch {
public:
    enum class Part { Casting, Solid, Floors, Water };

    // Usage: GL_STATIC_DRAW for what will be drawn often.
    void Set(const SceneMesh& mesh, GLenum usage);
    void Draw(Part part) const;

private:
    GlVertexArray array;
    GlBuffer vertices, triangles;
    size_t ends[5] = {}; // corners before the first part, and up to the end of each
};

} // namespace Engine
