// A named font: a chain of typefaces, asked in turn for each character, and the shape of every text set in it so far.
#pragma once

#include "engine/canvas/Typeface.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Engine {

class Font {
public:
    explicit Font(std::vector<std::shared_ptr<const Typeface>> chain);

    // The glyphs of a text in reading order. They stay valid until so many other texts were shaped that the memory of
    // them is cleared: copy what is kept. Without any typeface the letters are made of dots.
    const std::vector<Glyph>& Shape(std::string_view text) const;
    Stamp Draw(const Glyph& glyph, float size, float shift, float outline) const;
    bool Has(char32_t character) const;
    float CapHeight() const;

private:
    struct TextHash {
        using is_transparent = void;
        size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
    };

    std::vector<std::shared_ptr<const Typeface>> chain;
    mutable std::unordered_map<std::string, std::vector<Glyph>, TextHash, std::equal_to<>> shaped;
};

// Opens font files by name in the folders where systems keep them.
class FontFiles {
public:
    std::vector<std::string> folders{"/usr/share/fonts/truetype", "/usr/share/fonts", "/usr/local/share/fonts"};

    // "lato/Lato-Black.ttf 0.022": a file below one of the folders, and how much it grows. None when it isn't there.
    std::shared_ptr<const Typeface> Find(std::string_view entry);
    // Those of the entries that are there, in order; failing all of them, any font that can spell.
    std::shared_ptr<const Font> Chain(const std::vector<std::string>& entries);

private:
    std::shared_ptr<const Typeface> AnyFont() const;

    std::map<std::string, std::shared_ptr<const Typeface>, std::less<>> opened;
};

// The next character of a UTF-8 text, which it takes away; a byte that fits nowhere counts as U+FFFD.
char32_t TakeCharacter(std::string_view& text);

} // namespace Engine
