// A saved record. Everything that the game keeps for the player lives in slots, one file each.
#pragma once

#include "engine/runtime/Class.h"

#include <cstdint>
#include <string>

namespace Korvane::Persistence {

// How much a reset clears: a slot that can reset itself decides what it keeps.
enum class DataPriority { App = -4096, User = 0, Company = 4096 };

class IResettable {
public:
    virtual ~IResettable() = default;
    virtual void Reset(DataPriority priority) = 0;
};

// Describe the saved fields; every change of an observable one marks the slot for saving. After changing a plain field
// call SetDirty yourself.
class Slot : public Engine::Trackable {
public:
    int version = 0;

    // The unified name of its class, or the name that tells it from others of its class.
    const std::string& Name() const { return name; }
    void SetName(std::string newName) { name = std::move(newName); }

    // Its class, its name and all that it saves: "PurseSlot:Purse={Coins=5;Days=[]}".
    virtual std::string ToString() const;
    // True while it still holds what a new game begins with.
    virtual bool IsInitial() const { return false; }
    // Whether this one can have come from the other by playing on.
    virtual bool IsFutureOf(const Slot&) const { return true; }

    // Each distributor has a bit of its own: set until it has saved the latest changes.
    void SetDirty() { dirtyBits = 0xFF; }
    void SetDirty(int bitIndex) { dirtyBits |= uint8_t(1 << bitIndex); }
    void UnsetDirty(int bitIndex) { dirtyBits &= uint8_t(~(1 << bitIndex)); }
    bool IsDirty(int bitIndex) const { return dirtyBits >> bitIndex & 1; }

    // Listens to every observable field, once to each. Runs when the slot has been made and when it has been loaded.
    void Reinit();

    static void Describe(Engine::Description<Slot>& d);

private:
    void OnFieldChanged() { SetDirty(); }

    std::string name;
    uint8_t dirtyBits = 0;
};

// A slot made of records, each the matter of another part of the game. In the file their fields stand side by side; a
// scope that has the slot has each of its records.
template <class... Records>
class SlotOf : public Slot, public Records... {
public:
    template <class T>
    static void Describe(Engine::Description<T>& d) {
        d.template Bases<Slot, Records...>();
    }
};

} // namespace Korvane::Persistence
