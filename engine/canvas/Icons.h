// The icons of the game, by name. Things that stand in the scene are drawn from their models, all others are colour
// glyphs of the emoji font; where that isn't installed, each becomes a coloured disc with the first letter of its name.
#pragma once

#include "engine/canvas/Font.h"
#include "engine/canvas/Stamp.h"
#include "engine/runtime/Geometry.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class Icons {
public:
    // The coloured font may be none; the plain one draws white signs, which can be tinted, and the letters on discs.
    void SetFonts(std::shared_ptr<const Typeface> newColored, std::shared_ptr<const Font> newPlain);
    // What the icon is drawn from: characters of the emoji font, after "=" of the plain one, or after "@" a model.
    void Name(const std::string& name, std::string sequence);
    // The colour of its disc, for those that players must never mix up.
    void SetDisc(const std::string& name, Color color);

    // The icon's number for the calls below. "x_dark" stands for "x" unless it has a picture of its own, and a name
    // that nobody knows is a question mark.
    int Find(std::string_view name);
    // A character that only the coloured font has counts as an icon too: takes the whole sequence off the text and
    // returns its number, or -1.
    int TakeFrom(std::string_view& text);
    // White signs take on colours; coloured ones keep their own.
    bool CanBeTinted(int icon) const { return icons[size_t(icon)].sequence.starts_with('='); }

    Stamp Draw(int icon, int size) const;

private:
    struct Icon {
        std::string name, sequence;
        Color disc;
    };
    int Add(std::string name, std::string sequence);
    Stamp DrawDisc(const Icon& icon, int size) const;

    std::shared_ptr<const Typeface> colored;
    std::shared_ptr<const Font> plain;
    std::vector<Icon> icons;
    std::map<std::string, int, std::less<>> numbers;
};

} // namespace Engine
