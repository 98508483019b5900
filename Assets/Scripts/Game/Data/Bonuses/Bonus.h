// A lasting boost: more income, cheaper prices. Saves hold the name of each active one.
//
// The kinds stand in BonusKinds.h. A bonus has the translation keys "bonus_pillows", the same with "_short" for titles
// and with "_desc".
#pragma once

#include "Game/Data/Ids/Descriptors.h"

#include <optional>

namespace Engine {
struct Color;
}

namespace Game::Data {

class Bonuses;
class Bonus : public Core::Entry<Bonuses, Bonus> {
public:
    // None when the bonus has no such text.
    using Pattern = std::optional<std::string>;

    // What it gives, put into a text for players. The separator stands before the number, or a colour for it does.
    virtual std::string Format(const Pattern& format, const std::string& valueSeparator) const = 0;
    virtual std::string Format(const Pattern& format, const Engine::Color& color) const = 0;
    // The number in that text, without its sign: 10 for "-10%".
    int Number() const;

private:
    std::string LocalizationPrefix() const override { return "bonus"; }
};
class Bonuses final : public Core::ScriptableEnum<Bonuses, Bonus> {};

using BonusDescriptor = EntryDescriptor<Bonus>;

} // namespace Game::Data
