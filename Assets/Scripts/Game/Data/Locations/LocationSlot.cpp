#include "Game/Data/Locations/LocationSlot.h"

namespace Game::Data {

LocationSlot::LocationSlot() {
    if (!ItemIds::All().empty())
        servingName = ItemIds::All().front()->Name();
}

LocationTimeSlot& LocationSlot::TimeSlot() const {
    if (!timeSlot)
        throw std::logic_error("The location's clock is missing: join its LocationTimeSlot with SetTimeSlot first.");
    return *timeSlot;
}

void LocationSlot::SetSpecialization(const ModuleDescriptor& module, const SpecializationId& specialization) {
    specializedModules.Remove(module);
    if (&specialization != SpecializationIds::None())
        specializedModules.Set(module, specialization.Name());
    SetDirty();
}

std::vector<std::pair<std::string, int>> LocationSlot::Items() const {
    std::vector<std::pair<std::string, int>> counts;
    for (const auto& [name, count] : items)
        counts.emplace_back(name, count->Value());
    return counts;
}

int LocationSlot::Count(const ItemId& item) const {
    const auto count = items[item.Name()];
    return count ? count->Value() : 0;
}

void LocationSlot::AddItem(const ItemId& item) {
    const auto count = items.GetOrAdd(item.Name());
    count->Set(count->Value() + 1);
}

bool LocationSlot::RemoveItem(const ItemId& item) {
    const auto count = items[item.Name()];
    if (!count || count->Value() <= 1)
        return items.Remove(item.Name());
    count->Set(count->Value() - 1);
    return true;
}

bool LocationSlot::Clear(const ItemId& item) {
    return Count(item) >= 1 && items.Remove(item.Name());
}

void LocationSlot::SetServing(ItemId& item) {
    servingName = item.Name();
    SetDirty();
    OnServingChanged(&item);
}

void LocationSlot::SaveBadge(const std::string& badge) {
    if (!decorBadges.Add(badge))
        return;
    SetDirty();
    OnSaveBadge();
}

void LocationSlot::ClearBadges() {
    decorBadges.Clear();
    SetDirty();
}

void LocationSlot::AddDecorator(const std::string& moduleName, std::shared_ptr<Value<std::string>> decorName) {
    decorators.Add(moduleName, decorName);
}

void LocationSlot::ArchiveDailyQuest(int index) {
    archivedDailies.Add(index);
    SetDirty();
}

void LocationSlot::ResetDailyQuest(int index) {
    questsParamBases.Remove(index);
    archivedDailies.Remove(index);
    SetDirty();
}

void LocationSlot::ArchiveDailyChest(const ChestId& chest) {
    archivedChests.Add(chest.Name());
    SetDirty();
}

void LocationSlot::ResetDailyChest(const ChestId& chest) {
    archivedChests.Remove(chest.Name());
    SetDirty();
}

void LocationSlot::SaveResearch(const std::string& researchId) {
    const auto count = researches.GetOrAdd(researchId);
    count->Set(count->Value() + 1);
}

void LocationSlot::ClearResearches() {
    researches.Clear();
}

void LocationSlot::SetCoaching(bool isComplete) {
    isCoachingComplete = isComplete;
    SetDirty();
}

bool LocationSlot::TrySaveMode(const std::string& mode) {
    if (mode == modeName)
        return false;
    modeName = mode;
    SetDirty();
    return true;
}

void LocationSlot::Describe(Engine::Description<LocationSlot>& d) {
    d.Bases<Slot>();
    d.Saved("modeName", &LocationSlot::modeName);
    d.Saved("decorators", &LocationSlot::decorators);
    d.Saved("decorBadges", &LocationSlot::decorBadges);
    d.Saved("GarbageCount", &LocationSlot::garbageCount);
    d.Saved("items", &LocationSlot::items);
    d.Saved("servingName", &LocationSlot::servingName).OmitDefault();
    d.Saved("ModuleUpgradeDurationRemain", &LocationSlot::moduleUpgradeDurationRemain);
    d.Saved("ModuleParams", &LocationSlot::moduleParams);
    d.Saved("specializedModules", &LocationSlot::specializedModules);
    d.Saved("ArchivedQuestCount", &LocationSlot::archivedQuestCount);
    d.Saved("QuestsParamBases", &LocationSlot::questsParamBases);
    d.Saved("NextDailies", &LocationSlot::nextDailies);
    d.Saved("ArchivedDailies", &LocationSlot::archivedDailies);
    d.Saved("ArchivedChests", &LocationSlot::archivedChests);
    d.Saved("researches", &LocationSlot::researches);
    d.Saved("musterBonusName", &LocationSlot::musterBonusName).OmitDefault();
    d.Saved("isCoachingComplete", &LocationSlot::isCoachingComplete);
    d.Saved("RecruitsCount", &LocationSlot::recruitsCount);
    d.Saved("Units", &LocationSlot::units);
    d.Saved("IsInitialUnitsGiven", &LocationSlot::isInitialUnitsGiven);
}

} // namespace Game::Data
