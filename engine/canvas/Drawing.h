// What boxes and pictures look like as quads of a mesh.
#pragma once

#include "engine/canvas/Batch.h"
#include "engine/canvas/Look.h"

namespace Engine {

// Adds the layers of a box around the area, in units; `pixels` is how many of them a unit has.
void DrawBox(Mesh& mesh, const Rect& area, const Box& box, float pixels);
// Adds a picture of the atlas that fills the area.
void DrawPicture(Mesh& mesh, const Rect& area, const Sprite& sprite, const Color& color);
// A corner of plain colour, for meshes that make shapes of their own out of triangles.
Vertex PlainVertex(Vector2 position, const Color& color);
void DrawTriangle(Mesh& mesh, const Vertex& a, const Vertex& b, const Vertex& c);

} // namespace Engine
