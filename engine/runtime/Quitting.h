// Whether the player is leaving. Each program listens for that from its beginning on.
#pragma once

#include "engine/runtime/Program.h"

namespace Engine {

class Quitting : public Trackable {
public:
    Quitting() {
        Program::Current().OnQuit.AddListener(this, [this] { hasBegun = true; });
    }
    static bool HasBegun() { return Program::Part<Quitting>().hasBegun; }

private:
    bool hasBegun = false;
};

} // namespace Engine
