// What lies on the merge board. There is one board for the whole game.
#pragma once

#include "engine/runtime/DateTime.h"
#include "engine/runtime/Geometry.h"
#include "packages/helpers/Reactive/ReactiveBase.h"
#include "packages/helpers/Reactive/ReactiveDictionary.h"
#include "packages/persistence/Slot.h"

namespace Game::Data {

// One thing on the board.
class MergableState final : public Korvane::Helpers::ReactiveBase<MergableState> {
public:
    Engine::Vector2Int Position() const { return {x, y}; }
    void SetPosition(Engine::Vector2Int cell) {
        Change([&] { x = cell.x, y = cell.y; });
    }
    int Level() const { return level; }
    void SetLevel(int newLevel) {
        Change([&] { level = newLevel; });
    }
    // It hangs in cobwebs: it can't be moved or sold, and no quest takes it.
    bool Sticky() const { return sticky; }
    void SetSticky(bool isSticky) {
        Change([&] { sticky = isSticky; });
    }
    // The player looks at it.
    bool Selected() const { return selected; }
    void SetSelected(bool isSelected) {
        Change([&] { selected = isSelected; });
    }
    // The present quest will take it.
    bool Quested() const { return quested; }
    void SetQuested(bool isQuested) {
        Change([&] { quested = isQuested; });
    }

    static void Describe(Engine::Description<MergableState>& d);

private:
    void Change(const auto& change) {
        change();
        OnChanged(*this);
    }

    int x = 0, y = 0, level = 0;
    bool sticky = false;
    bool selected = false, quested = false; // not saved
};

class MergeSlot final : public Korvane::Persistence::Slot {
public:
    template <class T>
    using Value = Korvane::Helpers::ReactiveValue<T>;

    Value<bool> isInitialGiven;
    // By the texts of their descriptors.
    Korvane::Helpers::ReactiveDictionary<std::string, MergableState> mergables;
    Value<Engine::DateTime> lastRechargeTime; // zero: never
    Value<int> questIndex;

    static void Describe(Engine::Description<MergeSlot>& d);
};

} // namespace Game::Data
