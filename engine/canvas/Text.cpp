#include "engine/canvas/Text.h"

#include "engine/canvas/Drawing.h"
#include "engine/runtime/Program.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr float IconSize = 1.16f;  // of an icon among letters, in em
constexpr float SmallLetters = 26; // pixels; smaller ones are placed between whole pixels

} // namespace

void Text::Changed() {
    isRead = false;
    measuredWidth = -1;
    Redraw();
}

void Text::SetText(std::string newText) {
    if (text == newText)
        return;
    text = std::move(newText);
    Changed();
}

void Text::SetStyle(const std::string& name) {
    if (style == name)
        return;
    Program::Part<Look>().TextOf(name); // refuse a wrong name here, not when it is drawn
    style = name;
    Changed();
}

void Text::SetFontSize(float size) {
    if (fontSize != size) {
        fontSize = size;
        Changed();
    }
}

void Text::SetSmallestSize(float size) {
    smallestSize = size;
    Changed();
}

void Text::SetWraps(bool newWraps) {
    wraps = newWraps;
    Changed();
}

void Text::SetVisibleCharacters(int count) {
    if (visible != count) {
        visible = count;
        Redraw();
    }
}

const TextStyle& Text::Kind() const {
    return Program::Part<Look>().TextOf(style);
}

void Text::Read() {
    if (isRead)
        return;
    rich = RichText(text, Kind(), Program::Part<Look>());
    isRead = true;
}

const std::string& Text::PlainText() {
    Read();
    return rich.Plain();
}

int Text::Characters() {
    Read();
    return int(std::ranges::count_if(rich.Signs(), [](const RichText::Sign& sign) { return !sign.breaksLine; }));
}

Vector2 Text::PreferredSize(float width) {
    if (measuredWidth != width) {
        Read();
        measured = rich.Break(FontSize(), width);
        measuredWidth = width;
    }
    return measured;
}

float Text::Wants(Axis axis, Vector2 size) {
    if (text.empty())
        return 0;
    const Padding& padding = Area().padding;
    if (axis == Axis::X)
        return std::ceil(PreferredSize().x) + padding.left + padding.right;
    const float width = wraps ? size.x - padding.left - padding.right : RichText::Endless;
    return PreferredSize(width).y + padding.top + padding.bottom;
}

void Text::Draw(Mesh& mesh, Vector2 area, float pixels) {
    if (text.empty())
        return;
    Look& look = Program::Part<Look>();
    const TextStyle& kind = Kind();
    const Padding& padding = Area().padding;
    const Vector2 size{area.x - padding.left - padding.right, area.y - padding.top - padding.bottom};
    Read();
    float em = FontSize();
    if (smallestSize > 0) {
        em = rich.Fit(em, size, std::min(smallestSize, em), wraps);
        if (!wraps && rich.Shorten(em, size.x))
            isRead = false; // what was cut comes back when there is room again
    } else
        rich.Break(em, wraps ? size.x : RichText::Endless);
    measuredWidth = -1;

    const float lineHeight = em * kind.lineHeight, height = lineHeight * float(rich.Lines().size());
    float top = padding.top;
    top += Offset(Area().vertical, size.y - height);

    // Shadows lie below all outlines, and those below all fills.
    Mesh outlines, fills;
    const float emPixels = std::round(em * pixels * 4) / 4;
    const Color base = GetColor();
    int character = 0;
    for (const RichText::Line& line : rich.Lines()) {
        const float left = padding.left + Offset(Area().horizontal, size.x - line.width);
        // Capitals stand in the middle of the line.
        const float baseline = std::round((top + (lineHeight + kind.font->CapHeight() * em) / 2) * pixels);
        for (size_t i = line.first; i < line.end; i++) {
            if (visible >= 0 && character++ >= visible)
                break;
            const RichText::Sign& sign = rich.Signs()[i];
            const float x = (left + sign.x) * pixels;
            const auto draw = [&](Mesh& layer, const Sprite& sprite, float penX, float penY, const Color& color) {
                DrawPicture(layer,
                            {(penX + float(sprite.left)) / pixels, (penY + float(sprite.top)) / pixels,
                             float(sprite.width) / pixels, float(sprite.height) / pixels},
                            sprite, color);
            };
            if (sign.icon >= 0) {
                const int side = int(std::lround(IconSize * emPixels));
                const float middle = baseline - kind.font->CapHeight() * emPixels / 2;
                const float start = x + (sign.glyph.advance * emPixels - float(side)) / 2;
                draw(fills, look.IconSprite(sign.icon, side), std::round(start), std::round(middle - float(side) / 2),
                     sign.color.value_or(Color()).Faded(base.a));
                continue;
            }
            const float pen = x + sign.glyph.x * emPixels, penY = baseline + std::round(sign.glyph.y * emPixels);
            const float step = emPixels < SmallLetters ? 4 : 1;
            const float placed = std::floor(pen * step + (step == 1 ? 0.5f : 0)) / step;
            const float whole = std::floor(placed), shift = placed - whole;
            const float outline = std::round(kind.outline * pixels * 8) / 8;
            if (outline > 0 || kind.shadow > 0) {
                const Sprite edge = look.GlyphSprite(kind, sign.glyph, emPixels, shift, outline);
                if (kind.shadow > 0)
                    draw(mesh, edge, whole, penY + std::round(kind.shadow * pixels), kind.shadowColor.Faded(base.a));
                if (outline > 0)
                    draw(outlines, edge, whole, penY, kind.outlineColor.Faded(base.a));
            }
            draw(fills, look.GlyphSprite(kind, sign.glyph, emPixels, shift, 0), whole, penY,
                 sign.color ? sign.color->Faded(base.a) : base);
        }
        top += lineHeight;
    }
    mesh.insert(mesh.end(), outlines.begin(), outlines.end());
    mesh.insert(mesh.end(), fills.begin(), fills.end());
}

void Text::Describe(Description<Text>& d) {
    d.Bases<Graphic>();
    d.Authored("text", &Text::text);
    d.Authored("style", &Text::style);
    d.Authored("fontSize", &Text::fontSize);
    d.Authored("smallestSize", &Text::smallestSize);
    d.Authored("wraps", &Text::wraps);
    d.Authored("visibleCharacters", &Text::visible);
}

} // namespace Engine
