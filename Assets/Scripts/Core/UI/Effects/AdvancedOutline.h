// Draws a soft outline: copies of the graphics on its object in one colour, moved away in a circle behind them.
#pragma once

#include "engine/canvas/Graphic.h"

namespace Core {

class AdvancedOutline : public Engine::MeshEffect {
public:
    void Change(Engine::Mesh& mesh, Engine::Vector2 size, const Engine::Graphic& graphic) override;
    static void Describe(Engine::Description<AdvancedOutline>& d);

private:
    Engine::Color color{0, 0, 0, 0.5f};
    float radius = 1;  // the copies stand its square away, in units
    float pattern = 8; // the whole part is the number of copies, the fraction turns the circle by parts of a step
    bool useGraphicAlpha = true;
};

} // namespace Core
