// One font file: which characters it has, how its texts run, and what its glyphs look like at a given size.
#pragma once

#include "engine/canvas/Stamp.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// One sign of a shaped text. Lengths are in em: the font size makes them units or pixels.
struct Glyph {
    uint32_t index = 0;     // within its typeface
    uint32_t character = 0; // byte of the text it stands for
    uint16_t typeface = 0;  // within the font that shaped it
    float x = 0, y = 0;     // offset from the pen, y down
    float advance = 0;
};

class Typeface {
public:
    // Grow thickens every stroke by that part of an em and rounds its corners. Throws when the file is no font.
    explicit Typeface(const std::string& path, float grow = 0);
    ~Typeface();

    bool Has(char32_t character) const;
    // Appends the glyphs of one run of text that this typeface covers.
    void Shape(std::string_view text, uint32_t firstCharacter, std::vector<Glyph>& glyphs) const;
    // How much of a glyph covers each pixel, white, at a size in pixels, moved right by a part of a pixel and grown all
    // round by an outline.
    Stamp Draw(uint32_t glyph, float size, float shift = 0, float outline = 0) const;
    // The coloured picture of a sequence of characters such as an emoji with joiners; empty when there is none.
    Stamp DrawColored(std::string_view sequence) const;

    float CapHeight() const { return capHeight; }

private:
    struct Files;
    std::unique_ptr<Files> files;
    float grow, capHeight = 0.7f;
};

} // namespace Engine
