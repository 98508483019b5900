// A group of unit kinds. Groups lie within groups: special guests are guests too.
#pragma once

#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

class UnitsGroups;
class UnitsGroup final : public Core::Entry<UnitsGroups, UnitsGroup> {
public:
    std::vector<UnitsGroup*> subgroups;
    ParamId* countParam = nullptr;      // how many of its units there are
    ParamId* capacityParam = nullptr;   // how many there may be
    ParamId* exitsCountParam = nullptr; // how many have left
    std::vector<ParamId*> unitParams;   // what each of its units has, besides those of the groups above

    // Whether this is that group or lies anywhere below it.
    bool IsWithin(const UnitsGroup& group) const { return this == &group || IsBelow(group); }
    bool IsBelow(const UnitsGroup& group) const;
    // Lower groups first, then by name.
    bool ComesBefore(const UnitsGroup& group) const;

    // The groups directly above.
    const std::vector<UnitsGroup*>& Supergroups() const { return supergroups; }
    // This group and those above it, or only those. One that is reached on two ways stands there twice.
    std::vector<UnitsGroup*> EnumerateAscending(bool includeSelf);
    // This group, its first subgroup with all below that, the next subgroup ...
    std::vector<UnitsGroup*> EnumerateDescending(bool includeSelf);

    // The parameters of one kind on the way up, where a group has one.
    std::vector<ParamId*> GetCountParamIds(bool includeSelf) { return Collect(&UnitsGroup::countParam, includeSelf); }
    std::vector<ParamId*> GetCapacityParamIds(bool includeSelf) {
        return Collect(&UnitsGroup::capacityParam, includeSelf);
    }
    std::vector<ParamId*> GetExitsCountParamIds(bool includeSelf) {
        return Collect(&UnitsGroup::exitsCountParam, includeSelf);
    }
    // Whether its units have that parameter for being in this very group.
    bool IsGroupParamIdSelf(const ParamId* param) const { return std::ranges::count(unitParams, param) > 0; }
    // All parameters of a unit of this group, those of the groups above first.
    std::vector<ParamId*> UnitParamIdsRecursive() const;

    static void Describe(Engine::Description<UnitsGroup>& d);

protected:
    void OnEnable() override;

private:
    std::string LocalizationPrefix() const override { return {}; }
    std::vector<ParamId*> Collect(ParamId* UnitsGroup::*param, bool includeSelf);

    std::vector<UnitsGroup*> supergroups;
};
class UnitsGroups final : public Core::ScriptableEnum<UnitsGroups, UnitsGroup> {};

} // namespace Game::Data

// Compiled once, in Register.cpp.
extern template class Core::ScriptableEnum<Game::Data::UnitsGroups, Game::Data::UnitsGroup>;
