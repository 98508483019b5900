/*
 * Draws a filled rectangle with a radius for each corner. Draw first shrinks radii that don't fit,
 * then walks the corners to collect the outline, adding a fading rim to each arc if the edge is
 * smooth, and last fills the outline with a fan of triangles from the middle. The setters only
 * store values and ask for a redraw.
 */
#include "Core/UI/Effects/RoundedRect.h"

#include "engine/canvas/Drawing.h"

#include <cmath>

namespace Core {

using namespace Engine;

void RoundedRect::SetRadius(float commonRadius) {
    radius = {commonRadius};
    Redraw();
}

// The order is that of Corner in Draw, which reads the radii by index.
void RoundedRect::SetRadius(float rightTop, float leftTop, float leftBottom, float rightBottom) {
    radius = {rightTop, leftTop, leftBottom, rightBottom};
    Redraw();
}

void RoundedRect::SetSmoothEdge(bool smooth) {
    smoothEdge = smooth;
    Redraw();
}

void RoundedRect::Draw(Mesh& mesh, Vector2 size, float pixels) {
    enum Corner { RightTop, LeftTop, LeftBottom, RightBottom };
    constexpr float Sharp = 0.001f; // a smaller radius isn't seen
    std::array<float, 4> radii{};
    // Four radii are taken one by one; any other number of them makes the first count for all
    // corners.
    if (radius.size() == 4)
        std::ranges::copy(radius, radii.begin());
    else if (!radius.empty())
        radii.fill(radius.front());
    // Shrinks two radii in proportion when they don't fit on their side: 80 and 40 on a side of
    // 100 become about 66.7 and 33.3. Radii only get smaller here, so a side that was fitted
    // before still fits.
    const auto fit = [&](float room, Corner a, Corner b) {
        if (const float both = radii[a] + radii[b]; room < both)
            radii[a] *= room / both, radii[b] *= room / both;
    };
    fit(size.x, RightTop, LeftTop);
    fit(size.x, LeftBottom, RightBottom);
    fit(size.y, LeftTop, LeftBottom);
    fit(size.y, RightBottom, RightTop);

    const Color color = GetColor();
    const Color faded{color.r, color.g, color.b, 0};
    const Vector2 corners[] = {{size.x, 0}, {0, 0}, {0, size.y}, size};
    std::vector<Vector2> outline; // against the clock
    for (int corner = 0; corner < 4; corner++) {
        const float r = radii[size_t(corner)];
        if (r <= Sharp) {
            outline.push_back(corners[corner]);
            continue;
        }
        const Vector2 inwards{corners[corner].x > 0 ? -r : r, corners[corner].y > 0 ? -r : r};
        const Vector2 center = corners[corner] + inwards;
        // The angle counts steps of the arc, from the right or the top of each corner on.
        const int segments = int(std::sqrt(r * pixels) * Pi / 4) + 1;
        const auto at = [&](float step, float distance) {
            const float angle = (float(corner) + step / float(segments)) * Pi / 2;
            return center + Vector2{std::cos(angle), -std::sin(angle)} * distance;
        };
        // With a smooth edge the inner points step back by 1 / pixels to make room for the fade.
        // Both ends keep the full radius, so that the arc meets the straight sides.
        const auto arc = [&](int i) { return at(float(i), smoothEdge && i > 0 && i < segments ? r - 1 / pixels : r); };
        for (int i = 0; i <= segments; i++)
            outline.push_back(arc(i));
        if (!smoothEdge)
            continue;
        // Stands half a step on, where the tangents of the circle at both neighbouring steps meet,
        // so the rim encloses the arc.
        const auto rim = [&](int i) {
            return PlainVertex(at(float(i) + 0.5f, r / std::cos(Pi / 4 / float(segments))), faded);
        };
        for (int i = 0; i < segments; i++) {
            DrawTriangle(mesh, PlainVertex(arc(i), color), rim(i), PlainVertex(arc(i + 1), color));
            // Fills the gap between two neighbouring rim points; the first step has no rim point
            // before it.
            if (i > 0)
                DrawTriangle(mesh, PlainVertex(arc(i), color), rim(i - 1), rim(i));
        }
    }
    // The outline is convex, so a fan from the middle covers it. The modulo joins the last point
    // to the first.
    const Vertex middle = PlainVertex(size / 2, color);
    for (size_t i = 0; i < outline.size(); i++)
        DrawTriangle(mesh, middle, PlainVertex(outline[i], color),
                     PlainVertex(outline[(i + 1) % outline.size()], color));
}

void RoundedRect::Describe(Description<RoundedRect>& d) {
    d.Bases<Graphic>();
    d.Authored<&RoundedRect::radius, &RoundedRect::smoothEdge>();
}

} // namespace Core
