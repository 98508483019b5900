// Object files as they are written, and what remains when their shared parts are put in.
//
//     {"name": "Row", "use": "StaffRow", "with": {"icon": "guard", "price": "100"}, "kids": [{"name": "Hire", ...}]}
//
// takes the record Templates/Parts/StaffRow.json (or Templates/StaffRow.json), fills its $names and lays this record
// over it: keys replace those of the part, components and children of the same name are merged, other children follow.
// A part may give its $names "defaults", and passes its values on when it is itself made from another part. A file that
// is no part of another takes its own defaults. "$$" is a plain "$".
//
// Fields that refer to another object name it by its path: "./Count" from the object on which they stand, which is "."
// itself, or "Panel/Close" from the topmost object of the part, or else of the file that uses it.
//
// "repeat": {"n": 3, "step": [1.2, 0, 0], "turn": [0, 90, 0]} makes a child several times, each one step further on.
#pragma once

#include "engine/runtime/Json.h"

#include <memory>
#include <string>
#include <string_view>

namespace Engine {

class ObjectRecords {
public:
    // The record of a file with all its parts put in, by its path in the content folders without ".json". Objects that
    // came from a part keep the "use" that names it.
    static std::shared_ptr<const Json> Load(const std::string& file);
    // Forgets all files that were read. They are read again when they are needed.
    static void Unload();
    static bool Exists(const std::string& file);
    // Whether a key of a record names a component: those begin with a capital.
    static bool IsComponent(std::string_view key) { return !key.empty() && key[0] >= 'A' && key[0] <= 'Z'; }
    // The same for a record that stands in no file.
    static Json Expand(const Json& record);
};

} // namespace Engine
