// All that is saved of one location, but for its clock.
//
// Every change marks the slot for saving. What changes only through a method is private; the observables change freely.
#pragma once

#include "Game/Data/Ids/SpecializationId.h"
#include "Game/Data/Locations/LocationTimeSlot.h"
#include "Game/Data/Units/UnitState.h"

namespace Game::Data {

class LocationSlot final : public Korvane::Persistence::Slot {
public:
    template <class T>
    using Value = Korvane::Helpers::ReactiveValue<T>;
    template <class K, class V>
    using Dictionary = Korvane::Helpers::ReactiveDictionary<K, V>;

    LocationSlot();

    // The clock, saved in a slot of its own. Whoever gets the two from the store joins them.
    void SetTimeSlot(std::shared_ptr<LocationTimeSlot> slot) { timeSlot = std::move(slot); }
    LocationTimeSlot& TimeSlot() const;
    Value<Engine::DateTime>& Time() const { return TimeSlot().time; }
    Core::AbsenceState& Absence() const { return TimeSlot().absence; }

    // Modules and their parameters.
    Dictionary<ModuleDescriptor, Value<float>> moduleUpgradeDurationRemain; // seconds
    Dictionary<ModuleDescriptor, Dictionary<ParamDescriptor, Value<double>>> moduleParams;
    const Engine::OrderedMap<ModuleDescriptor, std::string>& SpecializedModules() const { return specializedModules; }
    void SetSpecialization(const ModuleDescriptor& module, const SpecializationId& specialization);

    // Units.
    Dictionary<UnitDescriptor, UnitState> units;
    Value<bool> isInitialUnitsGiven;

    // What the location holds of each item.
    Engine::Event<ItemId*> OnServingChanged;
    Value<int> garbageCount;
    std::vector<std::pair<std::string, int>> Items() const;
    int Count(const ItemId& item) const;
    void AddItem(const ItemId& item);
    // Takes one away; false when there is none.
    bool RemoveItem(const ItemId& item);
    // Takes all away; false when there is none.
    bool Clear(const ItemId& item);
    // The food that is served. None when it no longer exists.
    ItemId* Serving() const { return ItemIds::TryGet(servingName); }
    void SetServing(ItemId& item);

    // Decorations: what was chosen for each module, and which badges were seen.
    Engine::Event<> OnSaveBadge;
    const Engine::OrderedSet<std::string>& DecorBadges() const { return decorBadges; }
    void SaveBadge(const std::string& badge);
    void ClearBadges();
    const Dictionary<std::string, Value<std::string>>& Decorators() const { return decorators; }
    void AddDecorator(const std::string& moduleName, std::shared_ptr<Value<std::string>> decorName);

    // Quests.
    Value<int> archivedQuestCount;
    Dictionary<int, Value<double>> questsParamBases; // by the number of the daily quest
    Value<Engine::DateTime> nextDailies;
    const Engine::OrderedSet<int>& ArchivedDailies() const { return archivedDailies; }
    const Engine::OrderedSet<std::string>& ArchivedChests() const { return archivedChests; }
    void ArchiveDailyQuest(int index);
    void ResetDailyQuest(int index);
    void ArchiveDailyChest(const ChestId& chest);
    void ResetDailyChest(const ChestId& chest);

    // Research: how many steps of each are done.
    const Dictionary<std::string, Value<int>>& Researches() const { return researches; }
    void SaveResearch(const std::string& researchId);
    void ClearResearches();

    // The royal muster, and what the arena shows.
    Value<float> recruitsCount;
    bool IsCoachingComplete() const { return isCoachingComplete; }
    void SetCoaching(bool isComplete);
    const std::string& MusterBonusName() const { return musterBonusName; }
    const std::string& ModeName() const { return modeName; }
    // False when it is that mode already.
    bool TrySaveMode(const std::string& mode);

    static void Describe(Engine::Description<LocationSlot>& d);

private:
    std::shared_ptr<LocationTimeSlot> timeSlot;
    std::string modeName;
    Dictionary<std::string, Value<std::string>> decorators;
    Engine::OrderedSet<std::string> decorBadges;
    Dictionary<std::string, Value<int>> items;
    std::string servingName;
    Engine::OrderedMap<ModuleDescriptor, std::string> specializedModules;
    Engine::OrderedSet<int> archivedDailies;
    Engine::OrderedSet<std::string> archivedChests;
    Dictionary<std::string, Value<int>> researches;
    std::string musterBonusName;
    bool isCoachingComplete = false;
};

} // namespace Game::Data
