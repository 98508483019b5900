// How far the player came with a location's quests.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/runtime/DateTime.h"
#include "packages/helpers/Reactive/ReactiveDictionary.h"
#include "packages/helpers/Reactive/ReactiveSet.h"

namespace Game::Data {

class QuestsRecord {
public:
    // All main quests before this one are archived.
    Korvane::Helpers::ReactiveValue<int> archivedQuestCount;
    // Some further on may be, too: one before them wasn't done yet.
    bool IsArchivedAhead(int index) const { return archivedAhead.Value().Contains(index); }
    void ArchiveMainQuest(int index);
    // Fulfilled quests that wait to be collected.
    Korvane::Helpers::ReactiveSet<int> fulfilledQuests;
    // The player has seen those before this one, and comes back to them.
    Korvane::Helpers::ReactiveValue<int> reachedQuestCount;

    // The quests of the day, by their numbers.
    Korvane::Helpers::ReactiveDictionary<int, Korvane::Helpers::ReactiveValue<double>> questsParamBases;
    Korvane::Helpers::ReactiveValue<Engine::DateTime> nextDailies;
    const Engine::OrderedSet<int>& ArchivedDailies() const { return archivedDailies.Value(); }
    void ArchiveDailyQuest(int index) { archivedDailies.Add(index); }
    void ResetDailyQuest(int index);

    // From errands of earlier days that nobody had collected: the player still has to get them.
    Korvane::Helpers::ReactiveValue<int> owedGems;

    // The chests of the day that were opened.
    const Engine::OrderedSet<std::string>& ArchivedChests() const { return archivedChests.Value(); }
    void ArchiveDailyChest(const ChestId& chest) { archivedChests.Add(chest.Name()); }
    void ResetDailyChest(const ChestId& chest) { archivedChests.Remove(chest.Name()); }

    static void Describe(Engine::Description<QuestsRecord>& d);

private:
    Korvane::Helpers::ReactiveSet<int> archivedAhead, archivedDailies;
    Korvane::Helpers::ReactiveSet<std::string> archivedChests;
};

} // namespace Game::Data
