// The keys of save files: one placed module, one unit, one entry of an enumeration. Each is a text there: "Bed",
// "Bed_2".
//
// A key of something that no longer exists keeps its text, so that nothing is lost when it is written
// back. Its id is none.
#pragma once

#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

class ModuleDescriptor {
public:
    ModuleId* id = nullptr;
    int index = 0; // among the modules of that kind in the location

    ModuleDescriptor() = default;
    ModuleDescriptor(ModuleId* id, int index) : id(id), index(index) {}
    explicit ModuleDescriptor(std::string_view text);

    std::string ToString() const;
    bool operator==(const ModuleDescriptor&) const = default;

private:
    friend std::hash<ModuleDescriptor>;
    std::string unknown;
};

// Keeps the text that it was read from; "Guest" and "Guest_0" are equal all the same.
class UnitDescriptor {
public:
    UnitId* id = nullptr;
    int index = 0; // among the units of that kind

    UnitDescriptor() = default;
    UnitDescriptor(UnitId* id, int index);
    explicit UnitDescriptor(std::string_view text);

    bool IsValid() const { return index >= 0 && id; }
    const std::string& ToString() const { return description; }
    bool operator==(const UnitDescriptor& other) const {
        return id == other.id && index == other.index && (id || description == other.description);
    }

private:
    std::string description;
};

// An entry of an enumeration by its name.
template <class TEntry>
class EntryDescriptor {
public:
    TEntry* id = nullptr;

    EntryDescriptor() = default;
    EntryDescriptor(TEntry* id) : id(id) {}
    explicit EntryDescriptor(std::string_view text) : id(TEntry::FindNamed(text)) {
        if (!id)
            unknown = text;
    }

    const std::string& ToString() const { return id ? id->Name() : unknown; }
    bool operator==(const EntryDescriptor&) const = default;

private:
    std::string unknown;
};
using ParamDescriptor = EntryDescriptor<ParamId>;

Engine::Json WriteValue(const ModuleDescriptor&);
Engine::Json WriteValue(const UnitDescriptor&);
void ReadValue(ModuleDescriptor&, const Engine::Json&);
void ReadValue(UnitDescriptor&, const Engine::Json&);

template <class TEntry>
Engine::Json WriteValue(const EntryDescriptor<TEntry>& descriptor) {
    return descriptor.ToString();
}
template <class TEntry>
void ReadValue(EntryDescriptor<TEntry>& descriptor, const Engine::Json& json) {
    descriptor = EntryDescriptor<TEntry>(json.AsText());
}

} // namespace Game::Data

template <>
struct std::hash<Game::Data::ModuleDescriptor> {
    size_t operator()(const Game::Data::ModuleDescriptor& key) const;
};
template <>
struct std::hash<Game::Data::UnitDescriptor> {
    size_t operator()(const Game::Data::UnitDescriptor& key) const;
};
template <class TEntry>
struct std::hash<Game::Data::EntryDescriptor<TEntry>> {
    size_t operator()(const Game::Data::EntryDescriptor<TEntry>& key) const {
        return key.id ? std::hash<const void*>()(key.id) : std::hash<std::string>()(key.ToString());
    }
};
