/*
 * Keeps a growing list of icons and picks a way to paint each one. A name leads to a number, the
 * index into that list; entries are never removed, so a number stays good even when Name gives its
 * icon another sequence. Draw looks at the first character of the sequence to choose a model, the
 * plain font or the coloured font, and falls back to a lettered disc. Finding an unknown name adds
 * it, so lookups can change the list too.
 */
#include "engine/canvas/Icons.h"

#include "engine/canvas/ModelStamp.h"
#include "engine/scene/ModelLibrary.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr std::string_view Unknown = "\u2753"; // a question mark

// Toy colours that tell discs apart.
constexpr Color Discs[] = {{0.93f, 0.36f, 0.27f}, {1, 0.58f, 0.19f},     {0.36f, 0.76f, 0.23f}, {0.18f, 0.62f, 0.94f},
                           {0.54f, 0.35f, 0.78f}, {0.25f, 0.66f, 0.61f}, {0.85f, 0.45f, 0.65f}, {0.55f, 0.33f, 0.19f}};

Color DiscOf(std::string_view name) {
    uint32_t hash = 2166136261u; // the same on every machine
    // Without the cast, bytes above 127 would count as negative where char is signed, and the
    // colour would differ between platforms.
    for (const char c : name)
        hash = (hash ^ uint8_t(c)) * 16777619u;
    return Discs[hash / 7 % std::size(Discs)];
}

} // namespace

void Icons::SetFonts(std::shared_ptr<const Typeface> newColored, std::shared_ptr<const Font> newPlain) {
    colored = std::move(newColored);
    plain = std::move(newPlain);
}

int Icons::Add(std::string name, std::string sequence) {
    const int number = int(icons.size());
    icons.push_back({name, std::move(sequence), DiscOf(name)});
    return numbers[std::move(name)] = number;
}

void Icons::Name(const std::string& name, std::string sequence) {
    if (const auto known = numbers.find(name); known != numbers.end())
        icons[size_t(known->second)].sequence = std::move(sequence);
    else
        Add(name, std::move(sequence));
}

void Icons::SetDisc(const std::string& name, Color color) {
    icons[size_t(Find(name))].disc = color;
}

int Icons::Find(std::string_view name) {
    if (const auto known = numbers.find(name); known != numbers.end())
        return known->second;
    if (name.ends_with("_dark"))
        return Find(name.substr(0, name.size() - 5));
    return Add(std::string(name), std::string(Unknown));
}

int Icons::TakeFrom(std::string_view& text) {
    std::string_view rest = text;
    const char32_t first = TakeCharacter(rest);
    // Below U+1F000 the plain font has precedence, so a sign that it can write stays text. The
    // text is untouched whenever -1 is returned.
    if (first < 0x2000 || !colored || !colored->Has(first) || (first < 0x1F000 && plain && plain->Has(first)))
        return -1;
    while (!rest.empty()) {
        std::string_view next = rest;
        const char32_t c = TakeCharacter(next);
        const bool joins = c == 0x200D, colors = c >= 0x1F3FB && c <= 0x1F3FF;
        if (!joins && !colors && c != 0xFE0F)
            break;
        // A joiner binds the character after it, whichever that is. A thumb U+1F44D, a skin tone
        // U+1F3FD and "!" give a sequence of 8 bytes and leave "!" in the text.
        if (joins && !next.empty())
            TakeCharacter(next);
        rest = next;
    }
    const std::string sequence(text.substr(0, text.size() - rest.size()));
    text = rest;
    if (const auto known = numbers.find(sequence); known != numbers.end())
        return known->second;
    return Add(sequence, sequence);
}

Stamp Icons::Draw(int icon, int size) const {
    const Icon& drawn = icons[size_t(icon)];
    if (drawn.sequence.starts_with('@'))
        return DrawModel(ModelLibrary::Current().Build(ModelNode::Using(drawn.sequence.substr(1))), size);
    // Drawn at a fixed 120 and then scaled, so the growth of 5 keeps its proportion to the sign at
    // every size.
    constexpr float plainSize = 120, plainGrowth = 5;
    if (CanBeTinted(icon)) {
        const auto& glyphs = plain->Shape(std::string_view(drawn.sequence).substr(1));
        if (!glyphs.empty())
            return plain->Draw(glyphs.front(), plainSize, 0, plainGrowth).Squared().Resized(size, size);
    }
    const Stamp picture = colored ? colored->DrawColored(drawn.sequence) : Stamp();
    return picture.IsEmpty() ? DrawDisc(drawn, size) : picture.Squared().Resized(size, size);
}

Stamp Icons::DrawDisc(const Icon& icon, int size) const {
    Stamp disc(size, size);
    const float radius = float(size) / 2, rim = std::max(1.0f, radius * 0.12f);
    const auto over = [](Pixel& p, Color c, float cover) {
        const auto mix = [&](uint8_t& old, float value) {
            old = uint8_t(std::lround(float(old) * (1 - cover) + 255 * value * cover));
        };
        mix(p.r, c.r), mix(p.g, c.g), mix(p.b, c.b), mix(p.a, 1);
    };
    for (int y = 0; y < size; y++)
        for (int x = 0; x < size; x++) {
            const float distance = std::hypot(float(x) + 0.5f - radius, float(y) + 0.5f - radius);
            // Cover falls from 1 to 0 over the last pixel, which smooths the edge: with a radius
            // of 50, a distance of 49.7 covers 0.3. The darker disc goes first, and the brighter,
            // smaller one leaves it showing as the rim.
            over(disc.At(x, y), icon.disc * 0.7f, std::clamp(radius - distance, 0.0f, 1.0f));
            over(disc.At(x, y), icon.disc, std::clamp(radius - rim - distance, 0.0f, 1.0f));
        }
    std::string letter = icon.name.substr(0, 1);
    if (!letter.empty() && letter[0] >= 'a' && letter[0] <= 'z')
        letter[0] = char(letter[0] - 'a' + 'A');
    const auto& glyphs = plain->Shape(letter);
    if (glyphs.empty())
        return disc;
    const Stamp sign = plain->Draw(glyphs.front(), radius * 1.2f, 0, 0);
    // Negative when the sign is larger than the disc, hence the bounds check below.
    const int left = (size - sign.width) / 2, top = (size - sign.height) / 2;
    for (int y = 0; y < sign.height; y++)
        for (int x = 0; x < sign.width; x++)
            if (left + x >= 0 && left + x < size && top + y >= 0 && top + y < size)
                over(disc.At(left + x, top + y), {}, float(sign.At(x, y).a) / 255);
    return disc;
}

} // namespace Engine
