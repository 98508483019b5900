/*
 * Keeps a graphic's mesh from picture to picture and rebuilds it only when what it was made for
 * differs from what is asked. Changes merely wipe that record through Redraw, so several of them
 * cost one rebuild at the next GetMesh. There the graphic draws first, and the active effects of
 * its object then change the result in turn.
 */
#include "engine/canvas/Graphic.h"

#include "engine/canvas/Interface.h"
#include "engine/canvas/Look.h"
#include "engine/runtime/Program.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

void MeshEffect::Redraw() {
    for (Graphic* graphic : Object().GetAll<Graphic>())
        graphic->Redraw();
}

void Graphic::SetColor(const Color& newColor) {
    if (GetColor() == newColor)
        return;
    color = newColor;
    Redraw();
}

void Graphic::SetAlpha(float alpha) {
    const Color old = GetColor();
    SetColor({old.r, old.g, old.b, alpha});
}

void Graphic::Join(Element& element) {
    // Clears the link that an earlier gathering may have left; otherwise the list could run on
    // into stale graphics.
    next = nullptr;
    (element.last ? element.last->next : element.first) = this;
    element.last = this;
}

float Graphic::Wants(Axis, Vector2) {
    return 0;
}

const Mesh& Graphic::GetMesh(Vector2 size, float pixels) {
    const Rectangle& area = Area();
    const Drawn now{
        size, pixels, area.padding, area.horizontal, area.vertical, Program::Part<Look>().atlas.Generation()};
    if (drawn == now)
        return mesh;
    mesh.clear();
    Draw(mesh, size, pixels);
    for (MeshEffect* effect : Object().GetAll<MeshEffect>())
        if (effect->IsActive())
            effect->Change(mesh, size, *this);
    drawn = now;
    return mesh;
}

void MeshEffect::Describe(Description<MeshEffect>& d) {
    d.Bases<InterfaceComponent>();
}

void Graphic::Describe(Description<Graphic>& d) {
    d.Bases<InterfaceComponent>();
    d.Authored<&Graphic::color, &Graphic::grey, &Graphic::takesTouches>();
}

} // namespace Engine
