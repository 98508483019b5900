// Colours the graphics on its object along a gradient that is laid over them. They keep their own opacity.
#pragma once

#include "engine/canvas/ColorGradient.h"
#include "engine/canvas/Graphic.h"

namespace Core {

class Gradient : public Engine::MeshEffect {
public:
    // From left to right, from the top down, from one corner to the other, or from the middle outwards; the last one
    // shows places as colours.
    enum class Style { Horizontal, Vertical, Diagonal, Codiagonal, Radial, XYRadius2RGB };

    const Engine::ColorGradient& Colors() const { return gradient; }
    void SetColors(Engine::ColorGradient colors);

    void Change(Engine::Mesh& mesh, Engine::Vector2 size, const Engine::Graphic& graphic) override;
    static void Describe(Engine::Description<Gradient>& d);

private:
    Engine::Color At(float u, float v) const;

    Style style = Style::Horizontal;
    Engine::ColorGradient gradient;
};

} // namespace Core
