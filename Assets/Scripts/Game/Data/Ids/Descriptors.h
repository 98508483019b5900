// The keys of save files: one placed module, one unit, one parameter. Each is a text there: "Bed", "Bed_2".
//
// A key whose module, unit or parameter no longer exists keeps its text, so that nothing is lost when it is written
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

class ParamDescriptor {
public:
    ParamId* id = nullptr;

    ParamDescriptor() = default;
    ParamDescriptor(ParamId* id) : id(id) {}
    explicit ParamDescriptor(std::string_view text);

    const std::string& ToString() const { return id ? id->Name() : unknown; }
    bool operator==(const ParamDescriptor&) const = default;

private:
    std::string unknown;
};

Engine::Json WriteValue(const ModuleDescriptor&);
Engine::Json WriteValue(const UnitDescriptor&);
Engine::Json WriteValue(const ParamDescriptor&);
void ReadValue(ModuleDescriptor&, const Engine::Json&);
void ReadValue(UnitDescriptor&, const Engine::Json&);
void ReadValue(ParamDescriptor&, const Engine::Json&);

} // namespace Game::Data

template <>
struct std::hash<Game::Data::ModuleDescriptor> {
    size_t operator()(const Game::Data::ModuleDescriptor& key) const;
};
template <>
struct std::hash<Game::Data::UnitDescriptor> {
    size_t operator()(const Game::Data::UnitDescriptor& key) const;
};
template <>
struct std::hash<Game::Data::ParamDescriptor> {
    size_t operator()(const Game::Data::ParamDescriptor& key) const;
};
