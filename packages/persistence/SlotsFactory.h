// Makes the slots of all kinds that the game saves.
#pragma once

#include "engine/runtime/OrderedMap.h"
#include "packages/persistence/Slot.h"

#include <memory>
#include <vector>

namespace Korvane::Persistence {

class SlotsFactory {
public:
    int version = 0; // of the slots that it makes the game for

    // One slot of this class a save. Throws std::invalid_argument when the kind is there already.
    template <std::derived_from<Slot> T>
    void Register() {
        Engine::Class::Register<T>();
        Add(unique, Engine::Class::Of<T>());
    }
    // Any number of slots of this class, told apart by their names.
    template <std::derived_from<Slot> T>
    void RegisterNamed() {
        Engine::Class::Register<T>();
        Add(named, Engine::Class::Of<T>());
    }

    // In the order of their registration.
    std::vector<const Engine::Class*> UniqueSlotTypes() const { return TypesOf(unique); }
    std::vector<const Engine::Class*> NamedSlotTypes() const { return TypesOf(named); }

    // A new slot; one without a name is the only one of its class. None, and an error in the log, when the kind isn't
    // registered.
    std::shared_ptr<Slot> Create(std::string_view slotTypeName, const std::string& name = "") const;
    template <std::derived_from<Slot> T>
    std::shared_ptr<T> Create(const std::string& name = "") const {
        return std::dynamic_pointer_cast<T>(Create(Engine::Class::Of<T>().Name(), name));
    }

private:
    using Kinds = Engine::OrderedMap<std::string, const Engine::Class*>;
    static std::vector<const Engine::Class*> TypesOf(const Kinds& kinds);
    static void Add(Kinds& kinds, const Engine::Class& type);

    Kinds unique, named;
};

} // namespace Korvane::Persistence
