// A text with tags, taken apart and measured: <color=...>, <style=Name>, <sprite name=icon>, <br>. Tags may stay open,
// and whatever is no tag of ours is printed as it stands.
#pragma once

#include "engine/canvas/Look.h"

#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class RichText {
public:
    static constexpr float Endless = std::numeric_limits<float>::max();

    // One glyph or icon. Lengths are in em.
    struct Sign {
        Glyph glyph;
        int icon = -1;
        std::optional<Color> color;
        bool isSpace = false, breaksLine = false;
        float x = 0; // set by Break: where it stands in its line, in units
    };
    struct Line {
        size_t first, end; // signs; spaces at the end of a wrapped line belong to none
        float width;       // in units
    };

    RichText() = default;
    RichText(std::string_view source, const TextStyle& style, Look& look);

    // Also a word that is longer than a line ends there, and goes on in the next one.
    bool tearsWords = false;
    // Sets the signs in lines no wider than that, where spaces allow it, and says how much room they take.
    Vector2 Break(float size, float width = Endless);
    // The size, at most the given one, at which the text fits into the room, as far as the smallest allows.
    float Fit(float size, Vector2 room, float smallest, bool wraps);
    // Shortens a last line that is too long until it fits with an ellipsis behind it. False when there was no need.
    bool Shorten(float size, float width);

    const std::vector<Sign>& Signs() const { return signs; }
    const std::vector<Line>& Lines() const { return lines; }
    // Where a sign of a line stands, and where the line ends behind the last one, in units.
    float XOf(const Line& line, size_t sign) const { return sign < line.end ? signs[sign].x : line.width; }
    // The byte of the plain text that a sign begins at; its end behind the last one.
    int PlaceOf(size_t sign) const { return int(sign < signs.size() ? signs[sign].glyph.character : plain.size()); }
    // The text as one reads it: without tags.
    const std::string& Plain() const { return plain; }

private:
    void Read(std::string_view source, Look& look, std::vector<Color>& colors, int depth);
    bool ReadTag(std::string_view before, std::string_view tag, Look& look, std::vector<Color>& colors, int depth);
    void AddText(std::string_view text, Look& look, const std::vector<Color>& colors);
    void AddIcon(int icon, std::optional<Color> color);
    float Advance(const Sign& sign, float size) const;

    TextStyle style;
    std::string plain;
    std::vector<Sign> signs;
    std::vector<Line> lines;
};

} // namespace Engine
