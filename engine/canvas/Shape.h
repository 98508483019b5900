// A box from the style, or one made of layers of its own: panels, buttons, bars, shadows, lines.
#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Look.h"

namespace Engine {

class Shape : public Graphic {
public:
    // The name of a box in the style.
    const std::string& GetBox() const { return box; }
    void SetBox(const std::string& name);
    void SetLayers(Box newLayers);

    static void Describe(Description<Shape>& d);

protected:
    void Draw(Mesh& mesh, Vector2 size, float pixels) override;

private:
    std::string box;
    Box layers; // used when no box is named
};

} // namespace Engine
