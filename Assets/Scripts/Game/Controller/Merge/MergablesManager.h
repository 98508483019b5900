// The things that lie on the merge board, each with its saved state.
#pragma once

#include "Core/Controller.h"
#include "Core/Pools/IndicesPool.h"
#include "Game/Data/Merge/MergeInfo.h"
#include "Game/Data/Merge/MergeSlot.h"
#include "engine/runtime/OrderedMap.h"

#include <functional>

namespace Game::Controller {

class MergableController final : public Engine::Trackable {
public:
    MergableController(Data::MergableDescriptor descriptor, std::shared_ptr<Data::MergableState> state)
        : descriptor(descriptor), state(std::move(state)) {}

    const Data::MergableDescriptor& Descriptor() const { return descriptor; }
    Data::MergableId& Kind() const { return *descriptor.id; }
    Data::MergableState& State() const { return *state; }
    bool CanUpgrade() const { return Kind().HasLevel(state->Level() + 1); }
    // Whether the player may move it.
    bool IsFree() const { return !state->Sticky(); }

private:
    Data::MergableDescriptor descriptor;
    std::shared_ptr<Data::MergableState> state;
};

class MergablesManager final : public Core::Controller<const Data::MergeInfo, Data::MergeSlot> {
public:
    // Begins with what was saved, or with what lies there in a new game.
    MergablesManager(const Data::MergeInfo& info, Data::MergeSlot& slot);

    MergableController& Add(Data::MergableId& id, int level);
    // Does nothing when it isn't on the board.
    void Remove(const MergableController& mergable);
    bool Contains(const MergableController& mergable) const;
    // None when no thing of that kind passes the filter. Who has lain there longest comes first.
    using Filter = std::function<bool(const MergableController&)>;
    MergableController* TryGetFirst(const Data::MergableId& id, const Filter& filter) const;
    std::vector<MergableController*> All() const;
    int Count() const { return int(All().size()); }

    Engine::Event<MergableController*> OnAdded, OnRemoved;

private:
    struct Kind {
        Core::IndicesPool indices;
        std::vector<std::shared_ptr<MergableController>> mergables;
    };
    MergableController& Add(const Data::MergableDescriptor& descriptor, int level);

    Engine::OrderedMap<const Data::MergableId*, Kind> kinds;
};

} // namespace Game::Controller
