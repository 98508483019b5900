/*
 * Keeps the live things on the board and their saved states in step, grouped by kind. A thing is
 * identified by its kind and an index from that kind's pool, and the text of this descriptor is
 * its key in the save. Both ways of adding end in the private Add, and Remove undoes its steps and
 * gives the index back.
 */
#include "Game/Controller/Merge/MergablesManager.h"

#include <algorithm>

namespace Game::Controller {

using Data::MergableDescriptor;
using Data::MergableId;
using Data::MergableState;

MergablesManager::MergablesManager(const Data::MergeInfo& info, Data::MergeSlot& slot) : Controller(info, slot) {
    if (slot.isInitialGiven) {
        // Taken out before the loop, because Add goes to the same saved collection. A thing whose
        // index is already in use is skipped.
        const auto saved = slot.mergables.Value();
        for (const auto& [text, state] : saved)
            if (const MergableDescriptor descriptor(text); descriptor.id) // tables may have dropped the kind
                if (kinds[descriptor.id].indices.TryRetain(descriptor.index))
                    Add(descriptor, state->Level());
        return;
    }
    for (const Data::InitialCell& cell : info.InitialCells()) {
        MergableState& state = Add(*cell.mergable.id, cell.mergable.level).State();
        state.SetPosition(cell.position);
        state.SetSticky(cell.sticky);
    }
    // From now on the saved branch is taken, so a board that the player has emptied isn't filled
    // again.
    slot.isInitialGiven.Set(true);
}

MergableController& MergablesManager::Add(MergableId& id, int level) {
    return Add(MergableDescriptor(&id, kinds[&id].indices.Retain()), level);
}

MergableController& MergablesManager::Add(const MergableDescriptor& descriptor, int level) {
    // For a saved thing the entry exists and the function isn't run, so its position, stickiness
    // and level stay as saved.
    const auto state = Slot().mergables.GetOrAdd(descriptor.ToString(), [level] {
        const auto made = Engine::Make<MergableState>();
        made->SetLevel(level);
        return made;
    });
    const auto mergable = Engine::Make<MergableController>(descriptor, state);
    kinds[descriptor.id].mergables.push_back(mergable);
    OnAdded.RaiseIsolated(mergable.get());
    return *mergable;
}

void MergablesManager::Remove(const MergableController& mergable) {
    Kind& kind = kinds[&mergable.Kind()];
    const auto found = std::ranges::find(kind.mergables, &mergable, &std::shared_ptr<MergableController>::get);
    if (found == kind.mergables.end())
        return;
    // Holds the thing until the listeners are done, since the list may have been its last owner.
    const std::shared_ptr<MergableController> removed = *found;
    kind.mergables.erase(found);
    // Must go before the index is reused: a new thing with the same descriptor would otherwise get
    // this old state from GetOrAdd.
    Slot().mergables.Remove(removed->Descriptor().ToString());
    kind.indices.Release(removed->Descriptor().index);
    OnRemoved.RaiseIsolated(removed.get());
}

bool MergablesManager::Contains(const MergableController& mergable) const {
    return std::ranges::count(All(), &mergable) > 0;
}

MergableController* MergablesManager::TryGetFirst(const MergableId& id, const Filter& filter) const {
    if (const Kind* const kind = kinds.Find(&id))
        for (const auto& mergable : kind->mergables)
            if (filter(*mergable))
                return mergable.get();
    return nullptr;
}

std::vector<MergableController*> MergablesManager::All() const {
    std::vector<MergableController*> all;
    for (const auto& [id, kind] : kinds)
        for (const auto& mergable : kind.mergables)
            all.push_back(mergable.get());
    return all;
}

} // namespace Game::Controller
