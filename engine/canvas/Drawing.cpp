/*
 * Turns boxes and pictures into quads with positions in units, while the shape data of a vertex is
 * in pixels or eighths of them. DrawBox() goes through the layers from back to front: Place() fits
 * each into the box, its lengths go into one vertex that all its quads share, and the middle is
 * left out where a later solid layer hides it. Pictures take their pixels from a sprite's place in
 * the atlas.
 */
#include "engine/canvas/Drawing.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

struct PlacedLayer {
    Rect area;
    float topRadius, bottomRadius;
    bool isSolid; // nothing shines through its middle
};

PlacedLayer Place(const BoxLayer& layer, const Rect& box) {
    Rect area{box.x + layer.insetLeft, box.y + layer.insetTop, box.width - layer.insetLeft - layer.insetRight,
              box.height - layer.insetTop - layer.insetBottom};
    if (layer.height > 0)
        area.height = layer.height;
    // No radius may exceed half the shorter side, or the round corners would overlap. A layer
    // whose insets leave nothing gets 0, and DrawBox() skips it.
    const float most = std::max(0.0f, std::min(area.width, area.height) / 2);
    return {area, std::min(layer.topRadius, most), std::min(layer.bottomRadius, most),
            layer.top.a >= 1 && layer.bottom.a >= 1 && layer.softness <= 0};
}

// The part of a solid layer that surely hides what is behind: inside its round corners and soft edge.
Rect Hidden(const PlacedLayer& layer, float pixels) {
    // On the diagonal, a round corner of radius r leaves a gap of r * (1 - 0.707) = 0.293 r on
    // both axes. The 1.5 pixels keep clear of the smoothed edge. A radius of 10 units at 2 pixels
    // each gives 2.93 + 0.75 = 3.68 units.
    const float inset = std::max(layer.topRadius, layer.bottomRadius) * 0.293f + 1.5f / pixels;
    return {layer.area.x + inset, layer.area.y + inset, layer.area.width - 2 * inset, layer.area.height - 2 * inset};
}

// Held within what 16 bits can store, which ends just below 4096 pixels.
int16_t Eighths(float pixels) {
    return int16_t(std::clamp(std::lround(pixels * 8), -32767l, 32767l));
}

} // namespace

void DrawBox(Mesh& mesh, const Rect& box, const Box& layers, float pixels) {
    for (size_t i = 0; i < layers.size(); i++) {
        const BoxLayer& layer = layers[i];
        const PlacedLayer placed = Place(layer, box);
        const Rect& area = placed.area;
        if (area.width <= 0 || area.height <= 0)
            continue;
        // A line may be the shade around a hole. Where it reaches farther than a vertex can say, its outside is cut
        // off, and the hole keeps its size.
        constexpr float Farthest = 4095;
        const float most = std::max(area.width, area.height) / 2 * pixels;
        // The same cut comes off the half sizes, the radii and the line, so the hole stays as it
        // was. With half a width of 5000 pixels and a line of 1500, the cut is 905: 4095 and 595
        // are stored, and the hole still begins 3500 from the middle.
        const float cut = std::clamp(most - Farthest, 0.0f, layer.lineWidth * pixels);
        const auto length = [&](float units) { return Eighths(std::max(0.0f, units * pixels - cut)); };
        Vertex vertex;
        vertex.kind = VertexKind::Shape;
        vertex.halfWidth = length(area.width / 2), vertex.halfHeight = length(area.height / 2);
        vertex.topRadius = length(placed.topRadius), vertex.bottomRadius = length(placed.bottomRadius);
        vertex.softness = Eighths(layer.softness * pixels);
        vertex.lineWidth = length(layer.lineWidth);
        vertex.line = layer.line;
        // Place and colour of a corner depend only on where it lies in the whole area, not on the
        // part it belongs to. So parts that touch show no seam, in the shape or in the run from
        // top to bottom colour.
        const auto part = [&](float x0, float y0, float x1, float y1) {
            if (x1 <= x0 || y1 <= y0)
                return;
            for (const Vector2 p : {Vector2{x0, y0}, {x1, y0}, {x1, y1}, {x0, y1}}) {
                vertex.position = p;
                vertex.uv = (p - area.Center()) * pixels;
                vertex.color = Mix(layer.top, layer.bottom, std::clamp((p.y - area.y) / area.height, 0.0f, 1.0f));
                mesh.push_back(vertex);
            }
        };
        // The quads reach beyond the area, as the soft edge and one pixel of smoothing need room
        // outside it.
        const float edge = layer.softness + 1 / pixels;
        const float x0 = area.x - edge, y0 = area.y - edge, x1 = area.Max().x + edge, y1 = area.Max().y + edge;
        // Painting costs by the pixel, so what a later layer covers is left out.
        Rect hidden;
        // Takes the largest hidden part of any single later layer. Parts are not joined, as
        // together they need not form a rectangle.
        for (size_t above = i + 1; above < layers.size(); above++)
            if (const PlacedLayer later = Place(layers[above], box); later.isSolid)
                if (const Rect inner = Hidden(later, pixels); inner.width * inner.height > hidden.width * hidden.height)
                    if (inner.width > 0 && inner.height > 0)
                        hidden = inner;
        // Held within the quad, so that the four strips below never reach outside it. If nothing
        // is hidden, left equals right and top equals bottom, and the layer is drawn whole.
        const float left = std::clamp(hidden.x, x0, x1), right = std::clamp(hidden.Max().x, x0, x1);
        const float top = std::clamp(hidden.y, y0, y1), bottom = std::clamp(hidden.Max().y, y0, y1);
        // Under 400 pixels, such as 20 by 20, the saving is not worth four quads in place of one.
        if ((right - left) * (bottom - top) * pixels * pixels < 400) {
            part(x0, y0, x1, y1);
            continue;
        }
        // Above and below the hole the strips take the full width, beside it only its height, so
        // none overlap and nothing is painted twice.
        part(x0, y0, x1, top);
        part(x0, top, left, bottom);
        part(right, top, x1, bottom);
        part(x0, bottom, x1, y1);
    }
}

void DrawPicture(Mesh& mesh, const Rect& area, const Sprite& sprite, const Color& color) {
    // The atlas gives such a sprite for stamps that are empty, too wide or found no room.
    if (!sprite.width)
        return;
    Vertex vertex;
    vertex.kind = VertexKind::Picture;
    vertex.color = color;
    const Vector2 size = area.Size();
    for (const Vector2 corner : {Vector2{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
        vertex.position = area.Min() + corner * size;
        vertex.uv = {float(sprite.x) + corner.x * float(sprite.width),
                     float(sprite.y) + corner.y * float(sprite.height)};
        mesh.push_back(vertex);
    }
}

Vertex PlainVertex(Vector2 position, const Color& color) {
    Vertex vertex;
    vertex.position = position;
    vertex.color = color;
    vertex.halfWidth = vertex.halfHeight = Eighths(1000); // the middle of something large has no edges
    return vertex;
}

void DrawTriangle(Mesh& mesh, const Vertex& a, const Vertex& b, const Vertex& c) {
    mesh.insert(mesh.end(), {a, b, c, c});
}

} // namespace Engine
