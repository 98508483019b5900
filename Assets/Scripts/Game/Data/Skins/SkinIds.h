// What units can wear, and how rare it is.
#pragma once

#include "Core/ScriptableEnum.h"

namespace Game::Data {

class SkinsIds;
class SkinId final : public Core::Entry<SkinsIds, SkinId> {
    std::string LocalizationPrefix() const override { return "skin"; }
};
class SkinsIds final : public Core::ScriptableEnum<SkinsIds, SkinId> {};

// The list begins with the most common one.
class RarityIds;
class RarityId final : public Core::Entry<RarityIds, RarityId> {
public:
    // One of the style's: its tags and backgrounds show how rare something is.
    const std::string& Color() const { return color; }
    // No chest holds it: it comes for a goal.
    bool IsEarned() const { return isEarned; }
    static void Describe(Engine::Description<RarityId>& d);

private:
    std::string LocalizationPrefix() const override { return ""; }

    std::string color;
    bool isEarned = false;
};
class RarityIds final : public Core::ScriptableEnum<RarityIds, RarityId> {};

} // namespace Game::Data

// Compiled once, in Register.cpp.
extern template class Core::ScriptableEnum<Game::Data::SkinsIds, Game::Data::SkinId>;
extern template class Core::ScriptableEnum<Game::Data::RarityIds, Game::Data::RarityId>;
