// Lifts what an older version of the game saved to the next version.
//
//     class SplitPurse : public VersionMigrator {
//         int FromVersion() const override { return 3; }
//         void Modify(Slot& slot) override { ... }
//     };
//
// The store's own version has to rise with it: new slots have that one, and would be lifted otherwise.
#pragma once

#include "packages/persistence/State.h"

namespace Korvane::Persistence {

class VersionMigrator {
public:
    virtual ~VersionMigrator() = default;

    virtual int FromVersion() const = 0;
    virtual int ToVersion() const { return FromVersion() + 1; }

    // Changes the state as a whole, then every slot of that version. These get the new version and are saved again.
    void Migrate(State& state);

protected:
    virtual void ModifyState(State&) {}
    virtual void Modify(Slot&) {}
};

} // namespace Korvane::Persistence
