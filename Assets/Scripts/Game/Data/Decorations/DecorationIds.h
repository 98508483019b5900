// The names of what a location can be decorated with.
#pragma once

#include "Core/ScriptableEnum.h"

namespace Game::Data {

// One look of a spot: a fountain with ducks.
class DecorIds;
class DecorId final : public Core::Entry<DecorIds, DecorId> {};
class DecorIds final : public Core::ScriptableEnum<DecorIds, DecorId> {};

struct DecorationInfo {
    DecorId* id = nullptr;
    std::string icon;

    static void Describe(Engine::Description<DecorationInfo>& d);
};

enum class CollectionType { None, Usual, Good, Evil };

// Decorations that go together. Each level of a module unlocks the next one.
class DecorationCollections;
class DecorationCollection final : public Core::Entry<DecorationCollections, DecorationCollection> {
public:
    CollectionType type = CollectionType::None;
    std::string icon;
    std::vector<DecorationInfo> decorsInfo;

    // "collection_Good"
    std::string LocalizeTypeKey() const;

    static void Describe(Engine::Description<DecorationCollection>& d);

private:
    std::string LocalizationPrefix() const override { return "collection"; }
};
class DecorationCollections final : public Core::ScriptableEnum<DecorationCollections, DecorationCollection> {};

// A spot that can be decorated, as the player sees it: the fountain.
class DecorationsGroup;
class DecorationGroup final : public Core::Entry<DecorationsGroup, DecorationGroup> {
public:
    std::string icon;

    static void Describe(Engine::Description<DecorationGroup>& d);

private:
    std::string LocalizationPrefix() const override { return "group"; }
};
class DecorationsGroup final : public Core::ScriptableEnum<DecorationsGroup, DecorationGroup> {};

} // namespace Game::Data

// Compiled once, in Register.cpp.
extern template class Core::ScriptableEnum<Game::Data::DecorIds, Game::Data::DecorId>;
extern template class Core::ScriptableEnum<Game::Data::DecorationCollections, Game::Data::DecorationCollection>;
extern template class Core::ScriptableEnum<Game::Data::DecorationsGroup, Game::Data::DecorationGroup>;
