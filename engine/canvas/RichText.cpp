#include "engine/canvas/RichText.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr float IconAdvance = 1.22f;
constexpr int DeepestStyle = 8; // a style that uses itself ends here

// The value of an attribute within "sprite name=x tint=1", with or without quotes.
std::optional<std::string_view> Attribute(std::string_view tag, std::string_view name) {
    for (size_t at = 0; (at = tag.find(name, at)) != tag.npos; at += name.size()) {
        std::string_view rest = tag.substr(at + name.size());
        if ((at > 0 && tag[at - 1] != ' ') || !rest.starts_with('='))
            continue;
        rest.remove_prefix(1);
        const bool isQuoted = rest.starts_with('"');
        if (isQuoted)
            rest.remove_prefix(1);
        return rest.substr(0, rest.find(isQuoted ? '"' : ' '));
    }
    return std::nullopt;
}

} // namespace

RichText::RichText(std::string_view source, const TextStyle& style, Look& look) : style(style) {
    std::vector<Color> colors;
    Read(source, look, colors, 0);
}

void RichText::Read(std::string_view source, Look& look, std::vector<Color>& colors, int depth) {
    size_t start = 0; // of the text that isn't added yet
    for (size_t i = 0; i < source.size(); i++) {
        size_t end = i;
        if (source[i] == '<')
            end = source.find('>', i);
        else if (source[i] != '\n')
            continue;
        if (end == source.npos)
            break;
        const std::string_view tag = end == i ? "br" : source.substr(i + 1, end - i - 1);
        if (ReadTag(source.substr(start, i - start), tag, look, colors, depth))
            start = end + 1, i = end;
    }
    AddText(source.substr(start), look, colors);
}

// Adds the text before the tag and does what the tag says. Does nothing when it is no tag.
bool RichText::ReadTag(std::string_view before, std::string_view tag, Look& look, std::vector<Color>& colors,
                       int depth) {
    if (tag == "br" || tag == "br/") {
        AddText(before, look, colors);
        signs.push_back({.glyph = {.character = uint32_t(plain.size())}, .breaksLine = true});
        plain += '\n';
        return true;
    }
    if (tag == "/color" || tag == "/style") {
        AddText(before, look, colors);
        if (tag == "/color" && !colors.empty())
            colors.pop_back();
        return true;
    }
    if (tag.starts_with("color=")) {
        Color color;
        if (!look.TryColor(*Attribute(tag, "color"), color))
            return false;
        AddText(before, look, colors);
        colors.push_back(color);
        return true;
    }
    if (tag.starts_with("style=")) {
        const std::string* markup = look.Markup(*Attribute(tag, "style"));
        if (!markup)
            return false;
        AddText(before, look, colors);
        if (depth < DeepestStyle)
            Read(*markup, look, colors, depth + 1);
        return true;
    }
    const auto name = Attribute(tag, "name");
    if (!tag.starts_with("sprite ") || !name)
        return false;
    AddText(before, look, colors);
    std::optional<Color> color;
    if (Attribute(tag, "tint") == "1")
        color = colors.empty() ? style.color : colors.back();
    if (Color own; look.TryColor(Attribute(tag, "color").value_or(""), own))
        color = own;
    const int icon = look.icons.Find(*name);
    AddIcon(icon, look.icons.CanBeTinted(icon) ? color : std::nullopt);
    return true;
}

void RichText::AddText(std::string_view text, Look& look, const std::vector<Color>& colors) {
    const auto add = [&](std::string_view part) {
        const auto offset = uint32_t(plain.size());
        plain += part;
        for (const Glyph& glyph : style.font->Shape(part)) {
            Sign& sign = signs.emplace_back(Sign{.glyph = glyph});
            const std::string_view at = part.substr(glyph.character);
            sign.isSpace = at.starts_with(' ') || at.starts_with("\u200B");
            sign.glyph.character += offset;
            if (!colors.empty())
                sign.color = colors.back();
        }
    };
    size_t start = 0;
    std::string_view rest = text;
    while (!rest.empty()) {
        const size_t at = text.size() - rest.size();
        if (uint8_t(rest.front()) >= 0xE2) // pictures among the letters
            if (const int icon = look.icons.TakeFrom(rest); icon >= 0) {
                if (at > start)
                    add(text.substr(start, at - start));
                AddIcon(icon, std::nullopt);
                start = text.size() - rest.size();
                plain += text.substr(at, start - at);
                continue;
            }
        TakeCharacter(rest);
    }
    if (start < text.size())
        add(text.substr(start));
}

void RichText::AddIcon(int icon, std::optional<Color> color) {
    signs.push_back(
        {.glyph = {.character = uint32_t(plain.size()), .advance = IconAdvance}, .icon = icon, .color = color});
}

float RichText::Advance(const Sign& sign, float size) const {
    return sign.glyph.advance * size + (sign.icon < 0 && sign.glyph.advance > 0 ? style.outline / 2 : 0);
}

Vector2 RichText::Break(float size, float width) {
    lines.clear();
    float widest = 0;
    size_t first = 0;
    const auto finish = [&](size_t end, float lineWidth) {
        lines.push_back({first, end, lineWidth});
        widest = std::max(widest, lineWidth);
    };
    float x = 0, wordEndX = 0;
    size_t lastSpace = 0, wordEnd = 0; // where the line can end: before the spaces after a word
    bool canBreak = false;
    for (size_t i = 0; i < signs.size(); i++) {
        Sign& sign = signs[i];
        if (sign.breaksLine) {
            finish(i, x);
            first = i + 1, x = 0, canBreak = false;
            continue;
        }
        const float advance = Advance(sign, size);
        if (sign.isSpace) {
            if (!canBreak || lastSpace + 1 != i)
                wordEnd = i, wordEndX = x;
            lastSpace = i, canBreak = i > first;
        } else if (x + advance > width + 0.01f && canBreak) {
            finish(wordEnd, wordEndX);
            first = lastSpace + 1, i = lastSpace, x = 0, canBreak = false; // the word begins the next line
            continue;
        } else if (x + advance > width + 0.01f && tearsWords && i > first) {
            finish(i, x);
            first = i, x = 0;
        }
        sign.x = x;
        x += advance;
    }
    finish(signs.size(), x);
    return {widest, float(lines.size()) * size * style.lineHeight};
}

float RichText::Fit(float size, Vector2 room, float smallest, bool wraps) {
    const auto fits = [&](float tried) {
        const Vector2 taken = Break(tried, wraps ? room.x : Endless);
        return taken.x <= room.x + 0.01f && (!wraps || taken.y <= room.y + 0.01f);
    };
    if (fits(size))
        return size;
    if (!wraps) { // one division nearly does it: only the outlines don't shrink along
        const float width = Break(size).x;
        size = std::max(smallest, std::floor(size * room.x / width * 4) / 4);
    }
    while (size > smallest && !fits(size))
        size = std::max(smallest, size - 0.5f);
    Break(size, wraps ? room.x : Endless);
    return size;
}

bool RichText::Shorten(float size, float width) {
    if (lines.empty() || lines.back().width <= width + 0.01f)
        return false;
    Line& line = lines.back();
    const auto& ellipsis = style.font->Shape("\u2026");
    Sign end{.glyph = ellipsis.empty() ? Glyph() : ellipsis.front()};
    const float room = width - Advance(end, size);
    while (line.end > line.first && signs[line.end - 1].x + Advance(signs[line.end - 1], size) > room)
        line.end--;
    while (line.end > line.first && signs[line.end - 1].isSpace)
        line.end--;
    if (line.end > line.first) {
        const Sign& last = signs[line.end - 1];
        end.x = last.x + Advance(last, size);
        end.color = last.color, end.glyph.character = last.glyph.character;
    }
    line.width = end.x + Advance(end, size);
    signs.resize(line.end);
    signs.push_back(end);
    line.end++;
    return true;
}

} // namespace Engine
