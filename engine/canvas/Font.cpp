/*
 * Turns text into glyphs and glyphs into stamps, with a chain of typefaces in which the first that
 * has a character draws it. Shape() splits the text into runs of one typeface each and keeps the
 * result for the next time; Draw() finds the typeface again by the number that Shape() wrote into
 * the glyph. With an empty chain both use the built-in dots instead. FontFiles builds the chains:
 * it looks for the named files in its folders, and for any usable font if none of them is there.
 */
#include "engine/canvas/Font.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>

namespace Engine {

namespace {

constexpr size_t MostTexts = 8192;

// Letters of last resort, so that prices can be read even where no font is installed: five rows of three dots, one
// octal digit a row, from the space to the underscore.
constexpr uint16_t Dots[] = {000000, 022202, 055000, 057575, 036236, 051245, 025253, 022000, 024442, 021112, 005250,
                             002720, 000024, 000700, 000002, 011244, 075557, 026227, 071747, 071717, 055711, 074717,
                             074757, 071122, 075757, 075717, 002020, 002024, 012421, 007070, 042124, 071202, 075747,
                             025755, 065656, 034443, 065556, 074647, 074644, 034553, 055755, 072227, 011152, 055655,
                             044447, 057755, 065555, 025552, 065644, 025573, 065655, 034216, 072222, 055557, 055552,
                             055775, 055255, 055222, 071247, 064446, 044211, 062226, 025000, 000007};
constexpr float Dot = 0.14f; // em

// Small letters borrow the shape of the capitals. What has no picture becomes a full block of 15
// dots, so that it is seen to be missing.
uint32_t DotsOf(char32_t character) {
    if (character >= U'a' && character <= U'z')
        character -= U'a' - U'A';
    if (character == U'\u00D7') // the cross of closing buttons
        character = U'X';
    const bool isKnown = character >= U' ' && character < U' ' + std::size(Dots);
    return isKnown ? Dots[character - U' '] : 077777;
}

// Signs that join, choose or separate others and have no picture: they stay in the run they stand in.
bool IsSilent(char32_t c) {
    return c <= U' ' || (c >= 0x200B && c <= 0x200F) || c == 0x2060 || (c >= 0xFE00 && c <= 0xFE0F);
}

} // namespace

// Takes one UTF-8 character off the front of the text, which must not be empty. A broken or
// cut-off sequence gives U+FFFD and costs one byte only, so loops over a text come to an end and
// find the next whole character.
char32_t TakeCharacter(std::string_view& text) {
    const auto first = uint8_t(text.front());
    const size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
    // The mask strips the bits that tell the length, and each following byte adds six. C3 97 has
    // length 2: C3 & 1F is 3, and 3 << 6 | 17 gives D7, the cross.
    char32_t character = length == 1 ? first : first & (0x7F >> length);
    bool whole = length > 0 && length <= text.size();
    for (size_t i = 1; whole && i < length; i++) {
        const auto next = uint8_t(text[i]);
        whole = next >> 6 == 2;
        character = character << 6 | (next & 0x3F);
    }
    text.remove_prefix(whole ? length : 1);
    return whole ? character : 0xFFFD;
}

Font::Font(std::vector<std::shared_ptr<const Typeface>> chain) : chain(std::move(chain)) {}

// The result is a reference into the store of shaped texts. A later call may empty that store when
// it is full, so use the glyphs before shaping other texts, or copy them.
const std::vector<Glyph>& Font::Shape(std::string_view text) const {
    if (const auto known = shaped.find(text); known != shaped.end())
        return known->second;
    if (shaped.size() >= MostTexts)
        shaped.clear();
    std::vector<Glyph>& glyphs = shaped[std::string(text)];
    std::string_view rest = text;
    if (chain.empty()) {
        while (!rest.empty()) {
            const auto at = uint32_t(text.size() - rest.size());
            const char32_t c = TakeCharacter(rest);
            // Here the index holds the dots themselves instead of a number in a typeface, and
            // Draw() reads it that way. The advance is three dots and one of space.
            if (!IsSilent(c) || c == U' ')
                glyphs.push_back({.index = DotsOf(c), .character = at, .advance = 4 * Dot});
        }
        return glyphs;
    }
    size_t runStart = 0, runFace = 0;
    // Shapes the text from runStart up to `end` with the typeface of the run. It reads runFace, so
    // it must be called before that changes. An empty run does nothing, as when the very first
    // character needs another typeface than the first.
    const auto finish = [&](size_t end) {
        if (end == runStart)
            return;
        const size_t first = glyphs.size();
        chain[runFace]->Shape(text.substr(runStart, end - runStart), uint32_t(runStart), glyphs);
        // The typeface does not know its place in the chain, so the glyphs it has just added are
        // marked here.
        for (size_t i = first; i < glyphs.size(); i++)
            glyphs[i].typeface = uint16_t(runFace);
        runStart = end;
    };
    while (!rest.empty()) {
        const size_t at = text.size() - rest.size();
        const char32_t c = TakeCharacter(rest);
        // Such a sign never starts a new run, even if the typeface lacks it. Otherwise it would
        // tear apart the characters it is meant to join.
        if (IsSilent(c))
            continue;
        const auto covers = std::ranges::find_if(chain, [&](const auto& face) { return face->Has(c); });
        // If no typeface has the character, the first one shows whatever it has for missing ones.
        const size_t face = covers == chain.end() ? 0 : size_t(covers - chain.begin());
        if (face != runFace)
            finish(at);
        runFace = face;
    }
    finish(text.size());
    return glyphs;
}

Stamp Font::Draw(const Glyph& glyph, float size, float shift, float outline) const {
    if (!chain.empty())
        return chain[glyph.typeface]->Draw(glyph.index, size, shift, outline);
    const float dot = Dot * size;
    Stamp letter(int(std::ceil(3 * dot)), int(std::ceil(5 * dot)));
    letter.top = -letter.height;
    // Bit 14 is the upper left dot and bit 0 the lower right one: row 1, column 2 is bit 14 - 3 -
    // 2 = 9. The size was rounded up to whole pixels, so the limits 4 and 2 keep the last ones
    // from counting as a further row or column.
    for (int y = 0; y < letter.height; y++)
        for (int x = 0; x < letter.width; x++)
            if (glyph.index >> (14 - 3 * std::min(4, int(float(y) / dot)) - std::min(2, int(float(x) / dot))) & 1)
                letter.At(x, y) = {255, 255, 255, 255};
    return outline > 0 ? letter.Grown(outline) : letter;
}

// Without typefaces the answer is yes for everything, as DotsOf() has some picture for any
// character.
bool Font::Has(char32_t character) const {
    return chain.empty() || IsSilent(character) ||
           std::ranges::any_of(chain, [&](const auto& face) { return face->Has(character); });
}

float Font::CapHeight() const {
    return chain.empty() ? 5 * Dot : chain.front()->CapHeight();
}

// An entry is a file name, optionally followed by a space and a number that goes to the Typeface
// as `grow`, so the name itself cannot contain a space. The first folder that has the file wins. A
// file that was not found is remembered as null, and its folders are not searched again.
std::shared_ptr<const Typeface> FontFiles::Find(std::string_view entry) {
    if (const auto known = opened.find(entry); known != opened.end())
        return known->second;
    const size_t space = entry.find(' ');
    const float grow = space == entry.npos ? 0 : std::strtof(std::string(entry.substr(space)).c_str(), nullptr);
    std::shared_ptr<const Typeface> typeface;
    for (const std::string& folder : folders) {
        const std::filesystem::path path = std::filesystem::path(folder) / entry.substr(0, space);
        std::error_code ignored;
        if (!std::filesystem::is_regular_file(path, ignored))
            continue;
        typeface = std::make_shared<Typeface>(path.string(), grow);
        break;
    }
    return opened[std::string(entry)] = typeface;
}

// Entries without a file are left out, and the others keep their order. Only if none is left does
// the search through all folders begin. The chain can still end up empty, and then the font uses
// its dots.
std::shared_ptr<const Font> FontFiles::Chain(const std::vector<std::string>& entries) {
    std::vector<std::shared_ptr<const Typeface>> chain;
    for (const std::string& entry : entries)
        if (auto typeface = Find(entry))
            chain.push_back(std::move(typeface));
    if (chain.empty())
        if (auto typeface = AnyFont())
            chain.push_back(std::move(typeface));
    return std::make_shared<Font>(std::move(chain));
}

std::shared_ptr<const Typeface> FontFiles::AnyFont() const {
    std::vector<std::filesystem::path> files;
    for (const std::string& folder : folders) {
        std::error_code error;
        const auto options = std::filesystem::directory_options::skip_permission_denied;
        for (std::filesystem::recursive_directory_iterator file(folder, options, error), end; !error && file != end;
             file.increment(error))
            if (file->path().extension() == ".ttf" || file->path().extension() == ".otf")
                files.push_back(file->path());
    }
    // The order in which folders list their files is not fixed. Sorting makes the choice the same
    // each time for the same files.
    std::ranges::sort(files);
    for (const auto& file : files)
        try {
            auto typeface = std::make_shared<Typeface>(file.string());
            // Having the characters is not enough: a font may list them and still yield no
            // picture, so one glyph is drawn as a test.
            if (typeface->Has(U'a') && typeface->Has(U'0') && !typeface->Draw(1, 20).IsEmpty())
                return typeface;
        } catch (const std::runtime_error&) {
            continue; // not every file there is whole
        }
    return nullptr;
}

} // namespace Engine
