// Soft round patches on the ground: shade under feet, dust, and light around lamps that move.
#pragma once

#include "engine/render/SceneFrame.h"

#include <span>

namespace Engine {

class Discs {
public:
    Discs();
    // Onto a scene that is drawn already.
    void Draw(std::span<const SceneFigure> moving, float lampPower) const;

private:
    GlProgram program;
    GlVertexArray array;
    GlBuffer discs;
};

} // namespace Engine
