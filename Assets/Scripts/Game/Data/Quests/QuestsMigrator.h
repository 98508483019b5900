// Saves know main quests by their places in the table. The first table had other ones; this finds what a player of it
// has been paid for in today's, so that nothing is paid twice and nothing new is passed over.
#pragma once

#include "packages/persistence/VersionMigrator.h"

namespace Game::Data {

class QuestsMigrator final : public Korvane::Persistence::VersionMigrator {
public:
    int FromVersion() const override { return 0; }

protected:
    void Modify(Korvane::Persistence::Slot& slot) override;
};

} // namespace Game::Data
