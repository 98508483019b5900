#include "packages/persistence/VersionMigrator.h"

namespace Korvane::Persistence {

void VersionMigrator::Migrate(State& state) {
    ModifyState(state);
    for (const auto& [key, slot] : state) {
        if (slot->version != FromVersion())
            continue;
        Modify(*slot);
        slot->version = ToVersion();
        slot->SetDirty();
    }
}

} // namespace Korvane::Persistence
