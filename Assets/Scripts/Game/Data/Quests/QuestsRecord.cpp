#include "Game/Data/Quests/QuestsRecord.h"

namespace Game::Data {

void QuestsRecord::ArchiveMainQuest(int index) {
    archivedAhead.Add(index);
    while (archivedAhead.Remove(archivedQuestCount))
        archivedQuestCount.Set(archivedQuestCount + 1);
}

void QuestsRecord::ResetDailyQuest(int index) {
    questsParamBases.Remove(index);
    archivedDailies.Remove(index);
}

void QuestsRecord::Describe(Engine::Description<QuestsRecord>& d) {
    d.Saved("ArchivedQuestCount", &QuestsRecord::archivedQuestCount);
    d.Saved("ArchivedAhead", &QuestsRecord::archivedAhead);
    d.Saved("FulfilledQuests", &QuestsRecord::fulfilledQuests);
    d.Saved("ReachedQuestCount", &QuestsRecord::reachedQuestCount);
    d.Saved("QuestsParamBases", &QuestsRecord::questsParamBases);
    d.Saved("NextDailies", &QuestsRecord::nextDailies);
    d.Saved("ArchivedDailies", &QuestsRecord::archivedDailies);
    d.Saved("ArchivedChests", &QuestsRecord::archivedChests);
    d.Saved("OwedGems", &QuestsRecord::owedGems);
}

} // namespace Game::Data
