// How the interface looks: its colours, fonts, boxes, kinds of text and icons, each by name. They stand in
// Resources/Interface/Style.json and Icons.json. The pictures made of them share one atlas.
#pragma once

#include "engine/canvas/Atlas.h"
#include "engine/canvas/Font.h"
#include "engine/canvas/Icons.h"
#include "engine/runtime/Class.h"
#include "engine/runtime/Geometry.h"
#include "engine/runtime/Json.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// One layer of a box: a rounded rectangle, filled from top to bottom. Lengths are in units.
struct BoxLayer {
    Color top, bottom;
    Color line{0, 0, 0, 0};
    float lineWidth = 0;
    float topRadius = 0, bottomRadius = 0;
    float softness = 0; // how far the edge fades out: shadows
    float insetLeft = 0, insetTop = 0, insetRight = 0, insetBottom = 0;
    float height = 0; // 0: as high as the box leaves it

    static void Describe(Description<BoxLayer>& d);
};
using Box = std::vector<BoxLayer>;

// How a text is set. The outline goes round every sign, the shadow is the outlined text again, a little lower.
struct TextStyle {
    std::shared_ptr<const Font> font;
    uint8_t fontNumber = 0;
    float size = 20, lineHeight = 1.2f;
    Color color, outlineColor, shadowColor;
    float outline = 0, shadow = 0;
};

class Look {
public:
    Look();
    // Reads colours, fonts, boxes, kinds of text and styles within texts; what is there already is added to. Throws
    // std::runtime_error with the place of a mistake.
    void Load(const Json& style);
    void LoadIcons(const Json& names);

    // "plum", "#8A5AC8", "shade/45" (per cent of opacity). False when it is none of these.
    bool TryColor(std::string_view text, Color& color) const;
    // These throw std::runtime_error when nothing has that name.
    Color ColorOf(std::string_view text) const;
    const Box& BoxOf(std::string_view name) const;
    const TextStyle& TextOf(std::string_view name) const;
    BoxLayer Layer(const Json& layer) const;
    // What <style=name> in a text stands for; none when there is no such style.
    const std::string* Markup(std::string_view name) const;

    // Pictures in the atlas; sizes in pixels.
    Sprite GlyphSprite(const TextStyle& style, const Glyph& glyph, float size, float shift, float outline);
    // With a ring it is the white silhouette, that much wider on each side.
    Sprite IconSprite(int icon, int size, float ring = 0);

    FontFiles fontFiles;
    Icons icons;
    Atlas atlas;

private:
    // A part of the style file. A name that ends in a star stands for one of each colour that has a light and a dark
    // side: "btn.*" for "btn.green", "btn.blue" and so on, with the colour's name in place of the stars within.
    Json::Object Section(const Json& style, const char* name) const;
    TextStyle Text(const Json& kind) const;

    struct NamedFont {
        std::shared_ptr<const Font> font;
        uint8_t number;
    };
    std::map<std::string, NamedFont, std::less<>> fonts;
    std::map<std::string, Color, std::less<>> colors;
    std::map<std::string, Box, std::less<>> boxes;
    std::map<std::string, TextStyle, std::less<>> texts;
    std::map<std::string, std::string, std::less<>> markups;
};

} // namespace Engine
