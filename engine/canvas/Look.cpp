/*
 * Holds the style of the interface and supplies the pictures of its glyphs and icons. The
 * constructor sets a fallback font and then loads the style before the icons, because these use
 * its fonts and colours. Within the style, too, sections are read in the order in which they need
 * each other: colours and fonts first, then the boxes and texts that name them. Other code asks
 * for entries by name, and an unknown name mostly throws. Glyphs and icons go through one atlas,
 * under keys made from all that affects their looks.
 */
#include "engine/canvas/Look.h"

#include "engine/runtime/Content.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Words.h"

#include <charconv>
#include <cmath>
#include <stdexcept>

namespace Engine {

namespace {

// One to four numbers, written as a number or as a text; the last one stands for those that are missing.
void ReadNumbers(const Json& json, std::initializer_list<float*> to) {
    std::vector<float> values;
    if (json.IsNumber())
        values.push_back(float(json.AsNumber()));
    else
        for (const std::string_view word : WordsOf(json.AsText()))
            values.push_back(NumberOf(word));
    if (values.empty() || values.size() > to.size())
        throw std::runtime_error("'" + json.Dump() + "' has the wrong amount of numbers.");
    // The index stops at the last value: "5 8" for four targets gives 5, 8, 8, 8, and a single
    // number goes to all of them.
    size_t i = 0;
    for (float* target : to)
        *target = values[std::min(i++, values.size() - 1)];
}

template <class Map>
const auto& At(const Map& map, std::string_view name, const char* kind) {
    const auto found = map.find(name);
    if (found == map.end())
        throw std::runtime_error("The interface has no " + std::string(kind) + " '" + std::string(name) + "'.");
    return found->second;
}

// The same with a word in place of every star.
Json Replaced(const Json& json, const std::string& word) {
    if (json.IsText()) {
        std::string text = json.AsText();
        // Goes on behind the inserted word, so a star within that word can't be replaced over and
        // over.
        for (size_t at = 0; (at = text.find('*', at)) != text.npos; at += word.size())
            text.replace(at, 1, word);
        return text;
    }
    // Lists and objects are copied and then replaced value by value; the keys of objects stay as
    // they are, and so do numbers.
    Json result = json;
    if (result.IsList())
        for (Json& item : result.Items())
            item = Replaced(item, word);
    if (result.IsObject())
        for (auto& [key, value] : result.Members())
            value = Replaced(value, word);
    return result;
}

[[noreturn]] void UnknownKey(const std::string& key, const std::string& where) {
    throw std::runtime_error("'" + key + "' means nothing in " + where + ".");
}

} // namespace

void BoxLayer::Describe(Description<BoxLayer>& d) {
    d.Authored<&BoxLayer::top, &BoxLayer::bottom, &BoxLayer::line, &BoxLayer::lineWidth, &BoxLayer::topRadius,
               &BoxLayer::bottomRadius, &BoxLayer::softness, &BoxLayer::insetLeft, &BoxLayer::insetTop,
               &BoxLayer::insetRight, &BoxLayer::insetBottom, &BoxLayer::height>();
}

Look::Look() {
    // Until a style is loaded, and for whatever it leaves out.
    const auto font = std::make_shared<const Font>(std::vector<std::shared_ptr<const Typeface>>());
    icons.SetFonts(nullptr, font);
    // The unnamed kind of text has to exist from here on: Text copies it as the start of each
    // kind, and LoadIcons may fall back on its font.
    texts[""] = {.font = font};
    // Without a program no files are read, and the look keeps these defaults.
    if (!Program::Find())
        return;
    // A file that isn't there is skipped; an error in one that is goes to DataError together with
    // the file's name.
    const auto load = [this](const std::string& file, auto method) {
        if (Content::Find(file).empty())
            return;
        try {
            (this->*method)(Content::ReadJson(file));
        } catch (const std::exception& failure) {
            DataError::Within(file, failure);
        }
    };
    load("Resources/Interface/Style.json", &Look::Load);
    load("Resources/Interface/Icons.json", &Look::LoadIcons);
}

// Reads a colour by name, as "#rgb" or in a form that Color parses, each with an optional opacity
// in percent: "white/50" is white with alpha 0.5. Names are tried first. Returns false instead of
// throwing.
bool Look::TryColor(std::string_view text, Color& color) const {
    float alpha = 1;
    if (const size_t slash = text.find('/'); slash != text.npos) {
        const std::string_view percent = text.substr(slash + 1);
        const auto [end, error] = std::from_chars(percent.data(), percent.data() + percent.size(), alpha);
        // The whole rest must be a number, so "white/" and "white/50%" are both refused.
        if (error != std::errc() || end != percent.data() + percent.size())
            return false;
        alpha /= 100;
        text = text.substr(0, slash);
    }
    if (const auto named = colors.find(text); named != colors.end())
        color = named->second;
    else if (!text.starts_with('#'))
        return false;
    else if (std::string wide = "#"; text.size() == 4) {
        // Doubles each digit of the short form: "#f80" becomes "#ff8800".
        for (const char digit : text.substr(1))
            wide.append(2, digit);
        if (!Color::TryParse(wide, color))
            return false;
    } else if (!Color::TryParse(text, color))
        return false;
    color = color.Faded(alpha);
    return true;
}

Color Look::ColorOf(std::string_view text) const {
    Color color;
    if (!TryColor(text, color))
        throw std::runtime_error("'" + std::string(text) + "' is no colour.");
    return color;
}

const Box& Look::BoxOf(std::string_view name) const {
    return At(boxes, name, "box");
}

const TextStyle& Look::TextOf(std::string_view name) const {
    return At(texts, name, "kind of text");
}

// Unlike the other lookups this one gives null for an unknown name, so callers have to test for
// it. The text still belongs to the look.
const std::string* Look::Markup(std::string_view name) const {
    const auto found = markups.find(name);
    return found == markups.end() ? nullptr : &found->second;
}

// Keys that are left out keep the layer's defaults, and an unknown one throws, so that a misspelt
// key is noticed.
BoxLayer Look::Layer(const Json& json) const {
    BoxLayer layer;
    for (const auto& [key, value] : json.Members())
        if (key == "fill") {
            const auto words = WordsOf(value.AsText());
            if (words.empty() || words.size() > 2)
                throw std::runtime_error("A fill is one colour, or one for the top and one for the bottom.");
            // With a single colour the first and the last word are the same, which makes the fill
            // even from top to bottom.
            layer.top = ColorOf(words.front()), layer.bottom = ColorOf(words.back());
        } else if (key == "line") {
            const auto words = WordsOf(value.AsText());
            if (words.size() != 2)
                throw std::runtime_error("A line is a width and a colour.");
            layer.lineWidth = NumberOf(words[0]), layer.line = ColorOf(words[1]);
        } else if (key == "r")
            ReadNumbers(value, {&layer.topRadius, &layer.bottomRadius});
        else if (key == "in")
            ReadNumbers(value, {&layer.insetLeft, &layer.insetTop, &layer.insetRight, &layer.insetBottom});
        else if (key == "soft")
            layer.softness = float(value.AsNumber());
        else if (key == "h")
            layer.height = float(value.AsNumber());
        else
            UnknownKey(key, "a box");
    return layer;
}

// Returns the members of a part of the style, with entries for a whole family of colours written
// out. A missing part is empty, so a style may leave it out.
Json::Object Look::Section(const Json& style, const char* name) const {
    Json::Object section;
    const Json* found = style.Find(name);
    if (!found)
        return section;
    for (const auto& [key, value] : found->Members()) {
        if (!key.ends_with(".*")) {
            section.push_back({key, value});
            continue;
        }
        // A colour counts if it also has a light and a dark variant. With blue, blueLight and
        // blueDark, "button.*" becomes "button.blue", and "*Dark" in its value becomes "blueDark".
        // This needs the colours to be loaded already.
        for (const auto& [color, unused] : colors)
            if (colors.contains(color + "Light") && colors.contains(color + "Dark"))
                section.push_back({key.substr(0, key.size() - 1) + color, Replaced(value, color)});
    }
    return section;
}

void Look::Load(const Json& style) {
    // Each colour is stored as soon as it is read, so a later one can build on it by name, such as
    // "blue/50".
    EachMember(Section(style, "colors"),
               [&](const std::string& name, const Json& color) { colors[name] = ColorOf(color.AsText()); });
    EachMember(Section(style, "fonts"), [&](const std::string& name, const Json& entries) {
        std::vector<std::string> chain;
        for (const Json& entry : entries.Items())
            chain.push_back(entry.AsText());
        // The right side is evaluated before the entry is made, so the first font gets number 0
        // and the next new one 1. The number stands for the font in the atlas keys.
        fonts[name] = {fontFiles.Chain(chain), uint8_t(fonts.size())};
    });
    EachMember(Section(style, "boxes"), [&](const std::string& name, const Json& layers) {
        Box box;
        for (const Json& layer : layers.Items())
            box.push_back(Layer(layer));
        boxes[name] = std::move(box);
    });
    // Must come before the texts, which start as copies of the unnamed kind and so inherit this
    // font.
    if (const auto text = fonts.find("text"); text != fonts.end())
        texts[""] = {.font = text->second.font, .fontNumber = text->second.number};
    EachMember(Section(style, "texts"), [&](const std::string& name, const Json& kind) { texts[name] = Text(kind); });
    EachMember(Section(style, "rich"),
               [&](const std::string& name, const Json& markup) { markups[name] = markup.AsText(); });
}

// Starts from the unnamed kind, so an entry has to state just what differs from it.
TextStyle Look::Text(const Json& kind) const {
    TextStyle text = TextOf("");
    const auto edge = [&](const Json& value, float& width, Color& color) {
        const auto words = WordsOf(value.AsText());
        if (words.size() != 2)
            throw std::runtime_error("An outline or shadow is a width and a colour.");
        width = NumberOf(words[0]), color = ColorOf(words[1]);
    };
    for (const auto& [key, value] : kind.Members())
        if (key == "font") {
            const NamedFont& font = At(fonts, value.AsText(), "font");
            // Font and number change together: one draws the glyph, the other tells it apart in
            // the atlas, and a mismatch would mix up the glyphs of two fonts.
            text.font = font.font, text.fontNumber = font.number;
        } else if (key == "size")
            text.size = float(value.AsNumber());
        else if (key == "line")
            text.lineHeight = float(value.AsNumber());
        else if (key == "color")
            text.color = ColorOf(value.AsText());
        else if (key == "outline")
            edge(value, text.outline, text.outlineColor);
        else if (key == "shadow")
            edge(value, text.shadow, text.shadowColor);
        else
            UnknownKey(key, "a kind of text");
    return text;
}

void Look::LoadIcons(const Json& names) {
    const Json* font = names.Find("font");
    const auto plain = fonts.find("display");
    // Without a "font" entry the icons get no font of their own. The plain font beside it is the
    // one named "display", or that of the unnamed text where the style has none.
    icons.SetFonts(font ? fontFiles.Find(font->AsText()) : nullptr,
                   plain == fonts.end() ? TextOf("").font : plain->second.font);
    if (const Json* pictures = names.Find("icons"))
        EachMember(*pictures,
                   [&](const std::string& name, const Json& sequence) { icons.Name(name, sequence.AsText()); });
    if (const Json* discs = names.Find("discs"))
        EachMember(*discs,
                   [&](const std::string& name, const Json& color) { icons.SetDisc(name, ColorOf(color.AsText())); });
}

// Keys of the atlas: the highest bit tells icons from glyphs, each number has its own bits below.
Sprite Look::GlyphSprite(const TextStyle& style, const Glyph& glyph, float size, float shift, float outline) {
    // From the top: font 8 bits, typeface 4, glyph 16, size 14, shift 2, outline 10; 54 in all,
    // which leaves the highest bit clear. Size and shift count in quarters and the outline in
    // eighths, so size 20.5 is stored as 82 and outline 1.5 as 12. Values that round to the same
    // step share a picture. Size, shift and outline aren't masked and have to fit: a shift that
    // rounds to 1 would spill into the size.
    uint64_t key = style.fontNumber;
    key = key << 4 | (glyph.typeface & 15);
    key = key << 16 | (glyph.index & 0xFFFF);
    key = key << 14 | uint64_t(std::lround(size * 4));
    key = key << 2 | uint64_t(std::lround(shift * 4));
    key = key << 10 | uint64_t(std::lround(outline * 8));
    return atlas.Get(key, [&] { return style.font->Draw(glyph, size, shift, outline); });
}

Sprite Look::IconSprite(int icon, int size, float ring) {
    // The 1 stands above the 16 bits of the icon's number, which must stay below 65536. Behind it
    // follow 14 bits for the size in whole pixels and 12 for the ring in eighths, so a ring of 3
    // is stored as 24.
    uint64_t key = uint64_t(1) << 16 | uint64_t(icon);
    key = key << 14 | uint64_t(size);
    key = key << 12 | uint64_t(std::lround(ring * 8));
    return atlas.Get(key | uint64_t(1) << 63, [&] {
        const Stamp picture = icons.Draw(icon, size);
        // The ring is made by growing the icon's picture outwards, and without one the picture is
        // used as drawn.
        return ring > 0 ? picture.Grown(ring) : picture;
    });
}

} // namespace Engine
