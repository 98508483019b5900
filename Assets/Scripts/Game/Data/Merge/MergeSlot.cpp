/*
 * Names what is saved of the board. MergeSlot holds a MergableState for each thing, and that class
 * describes its own place, level and stickiness, so a new saved field belongs in its owner's
 * Describe.
 */
#include "Game/Data/Merge/MergeSlot.h"

namespace Game::Data {

void MergableState::Describe(Engine::Description<MergableState>& d) {
    d.Saved("x", &MergableState::x);
    d.Saved("y", &MergableState::y);
    d.Saved("level", &MergableState::level);
    d.Saved("sticky", &MergableState::sticky).OmitDefault();
}

void MergeSlot::Describe(Engine::Description<MergeSlot>& d) {
    d.Bases<Slot>();
    d.Saved("IsInitialGiven", &MergeSlot::isInitialGiven);
    d.Saved("Mergables", &MergeSlot::mergables);
    d.Saved("LastRechargeTime", &MergeSlot::lastRechargeTime);
    d.Saved("QuestIndex", &MergeSlot::questIndex);
}

} // namespace Game::Data
