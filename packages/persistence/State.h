// One save of the game: all its slots by their names.
#pragma once

#include "engine/runtime/DateTime.h"
#include "engine/runtime/OrderedMap.h"
#include "packages/persistence/SlotsFactory.h"

namespace Korvane::Persistence {

class Distributor;
class JsonSlotSerializer;

class State {
public:
    // The last change of what was loaded, in local time; at first the moment when the state was made.
    Engine::DateTime changeTime = Engine::DateTime::Now();

    // Holds every unique slot from the start.
    State(const SlotsFactory& factory, const JsonSlotSerializer& serializer, Distributor& source);

    // The slot of that class and name, made when it is missing. None, and errors in the log, when the kind isn't
    // registered.
    std::shared_ptr<Slot> Get(const Engine::Class& type, const std::string& name = "");
    template <std::derived_from<Slot> T>
    std::shared_ptr<T> Get(const std::string& name = "") {
        return std::dynamic_pointer_cast<T>(Get(Engine::Class::Of<T>(), name));
    }

    // The oldest version among the slots and that of the game.
    int Version() const;

    std::string Serialize(const Slot& slot) const;
    // Makes the slot that belongs to a file of that stem, if it isn't there. False, and an error in the log, when no
    // slot's file is named like that.
    bool Prepare(const std::string& stem);
    // Fills that slot. When its content is bad, this throws and leaves a new slot in its place. False as above.
    bool Deserialize(const std::string& stem, std::string_view content);

    // Slots that can't reset themselves are replaced by new ones.
    void Reset(DataPriority priority);
    void SetDirtyNonInitial(int bitIndex);

    // The distributor that loads and saves this state.
    Distributor& Source() const { return source; }
    auto begin() const { return slots.begin(); }
    auto end() const { return slots.end(); }

private:
    const SlotsFactory& factory;
    const JsonSlotSerializer& serializer;
    Distributor& source;
    Engine::OrderedMap<std::string, std::shared_ptr<Slot>> slots;
};

} // namespace Korvane::Persistence
