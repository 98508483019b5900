// The characters that units can have, and the traits that they are made of.
#pragma once

#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

class ProfileIds;
class ProfileId final : public Core::Entry<ProfileIds, ProfileId> {
    std::string LocalizationPrefix() const override { return "profile"; }
};
class ProfileIds final : public Core::ScriptableEnum<ProfileIds, ProfileId> {};

class TraitIds;
class TraitId final : public Core::Entry<TraitIds, TraitId> {
    std::string LocalizationPrefix() const override { return "trait"; }
};
class TraitIds final : public Core::ScriptableEnum<TraitIds, TraitId> {};

} // namespace Game::Data
