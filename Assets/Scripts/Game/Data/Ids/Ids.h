// The names of the game's things: each is an entry of an enumeration whose list stands in Resources/Ids. Code holds
// entries as plain pointers, which stay valid as long as the program runs.
#pragma once

#include "Core/ScriptableEnum.h"

namespace Game::Data {

// A kind of person in a location: a guest, a cook.
class UnitIds;
class UnitId final : public Core::Entry<UnitIds, UnitId> {
    std::string LocalizationPrefix() const override { return {}; }
};
class UnitIds final : public Core::ScriptableEnum<UnitIds, UnitId> {};

// A kind of room, of equipment in one, or the location as a whole.
class ModuleIds;
class ModuleId final : public Core::Entry<ModuleIds, ModuleId> {
    std::string LocalizationPrefix() const override { return {}; }
};
class ModuleIds final : public Core::ScriptableEnum<ModuleIds, ModuleId> {
public:
    // The module that carries what belongs to a location as a whole.
    static ModuleId* Root();
    static void Describe(Engine::Description<ModuleIds>& d);

private:
    ModuleId* root = nullptr;
};

// A number of the simulation: money, a capacity, a need, a duration.
class ParamIds;
class ParamId final : public Core::Entry<ParamIds, ParamId> {
    std::string LocalizationPrefix() const override { return {}; }
};
class ParamIds final : public Core::ScriptableEnum<ParamIds, ParamId> {
public:
    static ParamId* MoneySoft();
    static ParamId* Merge();
    // A module's level.
    static ParamId* Level();
    // Seconds that a module's upgrade takes.
    static ParamId* UpgradeDuration();
    static void Describe(Engine::Description<ParamIds>& d);

private:
    ParamId* moneySoft = nullptr;
    ParamId* merge = nullptr;
    ParamId* level = nullptr;
    ParamId* upgradeDuration = nullptr;
};

// What has parameters: a module, a unit.
class ParamsContainerIds;
class ParamsContainerId final : public Core::Entry<ParamsContainerIds, ParamsContainerId> {};
class ParamsContainerIds final : public Core::ScriptableEnum<ParamsContainerIds, ParamsContainerId> {};

class LocationIds;
class LocationId final : public Core::Entry<LocationIds, LocationId> {
    std::string LocalizationPrefix() const override { return {}; }
};
class LocationIds final : public Core::ScriptableEnum<LocationIds, LocationId> {};

// What modules make and units use: food, clean clothes.
class ItemIds;
class ItemId final : public Core::Entry<ItemIds, ItemId> {
    std::string LocalizationPrefix() const override { return "item"; }
};
class ItemIds final : public Core::ScriptableEnum<ItemIds, ItemId> {};

// What a location does at a time of the day: eating, sleeping.
class JobIds;
class JobId final : public Core::Entry<JobIds, JobId> {
    std::string LocalizationPrefix() const override { return "job"; }
};
class JobIds final : public Core::ScriptableEnum<JobIds, JobId> {};

// What a unit is up to: complaining, collapsing.
class IntentIds;
class IntentId final : public Core::Entry<IntentIds, IntentId> {
    std::string LocalizationPrefix() const override { return {}; }
};
class IntentIds final : public Core::ScriptableEnum<IntentIds, IntentId> {};

class ChestsIds;
class ChestId final : public Core::Entry<ChestsIds, ChestId> {
    std::string LocalizationPrefix() const override { return {}; }
};
class ChestsIds final : public Core::ScriptableEnum<ChestsIds, ChestId> {};

class UnitSkinIds;
class UnitSkinId final : public Core::Entry<UnitSkinIds, UnitSkinId> {};
class UnitSkinIds final : public Core::ScriptableEnum<UnitSkinIds, UnitSkinId> {};

} // namespace Game::Data

// Compiled once, in Register.cpp.
extern template class Core::ScriptableEnum<Game::Data::UnitIds, Game::Data::UnitId>;
extern template class Core::ScriptableEnum<Game::Data::ModuleIds, Game::Data::ModuleId>;
extern template class Core::ScriptableEnum<Game::Data::ParamIds, Game::Data::ParamId>;
extern template class Core::ScriptableEnum<Game::Data::ParamsContainerIds, Game::Data::ParamsContainerId>;
extern template class Core::ScriptableEnum<Game::Data::LocationIds, Game::Data::LocationId>;
extern template class Core::ScriptableEnum<Game::Data::ItemIds, Game::Data::ItemId>;
extern template class Core::ScriptableEnum<Game::Data::JobIds, Game::Data::JobId>;
extern template class Core::ScriptableEnum<Game::Data::IntentIds, Game::Data::IntentId>;
extern template class Core::ScriptableEnum<Game::Data::ChestsIds, Game::Data::ChestId>;
extern template class Core::ScriptableEnum<Game::Data::UnitSkinIds, Game::Data::UnitSkinId>;
