/*
 * Shows an icon as the largest square that fits its rectangle, centred in it. Look turns the name
 * into a number and that into a sprite for the exact side in pixels; changes of name or ring only
 * ask for a new mesh.
 */
#include "engine/canvas/Icon.h"

#include "engine/canvas/Drawing.h"
#include "engine/canvas/Look.h"
#include "engine/runtime/Program.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {
constexpr float UsualSize = 48;
}

void Icon::SetName(const std::string& newName) {
    if (name == newName)
        return;
    name = newName;
    Redraw();
}

void Icon::SetRing(float width, const Color& newColor) {
    ring = width, ringColor = newColor;
    Redraw();
}

float Icon::Wants(Axis, Vector2) {
    return name.empty() ? 0 : UsualSize;
}

void Icon::Draw(Mesh& mesh, Vector2 size, float pixels) {
    Look& look = Program::Part<Look>();
    // A rectangle of 48 by 40 units at 1.5 pixels each gives a side of 60, and the corner lands on
    // the whole pixels (6, 0).
    const int side = int(std::lround(std::min(size.x, size.y) * pixels));
    if (name.empty() || side <= 0)
        return;
    const int icon = look.icons.Find(name);
    const auto draw = [&](const Sprite& sprite, const Color& color) {
        const Vector2 corner{std::round((size.x * pixels - float(side)) / 2),
                             std::round((size.y * pixels - float(side)) / 2)};
        DrawPicture(mesh,
                    {(corner.x + float(sprite.left)) / pixels, (corner.y + float(sprite.top)) / pixels,
                     float(sprite.width) / pixels, float(sprite.height) / pixels},
                    sprite, color);
    };
    // The ring goes into the mesh first so that the icon lies over it, and it fades along with the
    // icon.
    if (ring > 0)
        draw(look.IconSprite(icon, side, ring * pixels), ringColor.Faded(GetColor().a));
    draw(look.IconSprite(icon, side), GetColor());
}

void Icon::Describe(Description<Icon>& d) {
    d.Bases<Graphic>();
    d.Authored("icon", &Icon::name);
    d.Authored<&Icon::ring, &Icon::ringColor>();
}

} // namespace Engine
