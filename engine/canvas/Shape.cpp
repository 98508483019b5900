#include "engine/canvas/Shape.h"

#include "engine/canvas/Drawing.h"
#include "engine/runtime/Program.h"

namespace Engine {

void Shape::SetBox(const std::string& name) {
    if (box == name)
        return;
    Program::Part<Look>().BoxOf(name); // refuse a wrong name here, not when it is drawn
    box = name;
    Redraw();
}

void Shape::SetLayers(Box newLayers) {
    layers = std::move(newLayers);
    box.clear();
    Redraw();
}

void Shape::Draw(Mesh& mesh, Vector2 size, float pixels) {
    DrawBox(mesh, {0, 0, size.x, size.y}, box.empty() ? layers : Program::Part<Look>().BoxOf(box), pixels);
    const Color color = GetColor();
    if (color == Color())
        return;
    for (Vertex& vertex : mesh) {
        vertex.color = Color(vertex.color) * color;
        vertex.line = Color(vertex.line) * color;
    }
}

void Shape::Describe(Description<Shape>& d) {
    d.Bases<Graphic>();
    d.Authored<&Shape::box, &Shape::layers>();
}

} // namespace Engine
