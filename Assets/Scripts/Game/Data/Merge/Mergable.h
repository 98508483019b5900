// Lost things of the merge board: their kinds, and how one of them is named in tables and saves.
#pragma once

#include "Core/ScriptableEnum.h"

namespace Game::Data {

class MergableIds;
class MergableId final : public Core::Entry<MergableIds, MergableId> {
public:
    // The icon of a level; empty beyond the last one. The first level is 1.
    std::string Get(int level) const;
    bool HasLevel(int level) const { return level >= 1 && size_t(level) <= color.size(); }
    // "merge_sock_3"
    std::string LevelKey(int level) const { return ToLocalizationId(std::to_string(level)); }
    std::string LevelDescriptionKey(int level) const;

    static void Describe(Engine::Description<MergableId>& d);

private:
    std::string LocalizationPrefix() const override { return "merge"; }

    std::vector<std::string> color; // icons, one a level
};
class MergableIds final : public Core::ScriptableEnum<MergableIds, MergableId> {};

struct Mergable {
    MergableId* id = nullptr;
    int level = 0;

    bool operator==(const Mergable&) const = default;
};

// "Sock" or "Sock_3": one of several things of that kind, or a level.
struct MergableDescriptor {
    MergableId* id = nullptr;
    int index = 0;

    MergableDescriptor() = default;
    MergableDescriptor(MergableId* id, int index) : id(id), index(index) {}
    explicit MergableDescriptor(std::string_view text);

    std::string ToString() const;
    bool operator==(const MergableDescriptor&) const = default;
};

} // namespace Game::Data

// Compiled once, in Register.cpp.
extern template class Core::ScriptableEnum<Game::Data::MergableIds, Game::Data::MergableId>;
