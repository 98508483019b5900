// Counts the changes of what is active in the open scenes: objects and components that come, go, take another place in
// the tree or are switched on or off. Who keeps what he has found there looks again when the count is another.
#pragma once

#include "engine/runtime/Program.h"

namespace Engine {

class TreeChanges {
public:
    // Never 0.
    static uint64_t Count() { return Program::Part<TreeChanges>().count; }

private:
    friend class Component;
    friend class SceneObject;
    static void Add() { ++Program::Part<TreeChanges>().count; }

    uint64_t count = 1;
};

} // namespace Engine
