// A lasting boost: more income, cheaper prices. Saves hold the name of each active one.
#pragma once

#include "Game/Data/Ids/Descriptors.h"

namespace Game::Data {

class Bonuses;
class Bonus : public Core::Entry<Bonuses, Bonus> {
    std::string LocalizationPrefix() const override { return "bonus"; }
};
class Bonuses final : public Core::ScriptableEnum<Bonuses, Bonus> {};

using BonusDescriptor = EntryDescriptor<Bonus>;

} // namespace Game::Data
