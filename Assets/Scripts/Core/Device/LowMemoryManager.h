// Makes room when the device runs out of memory, step by step so that the game doesn't stumble.
#pragma once

#include "engine/runtime/Lifetime.h"

namespace Core {

class LowMemoryManager : public Engine::Trackable {
public:
    // From now on the program has one.
    static void Init();

    LowMemoryManager();

private:
    void LowMemory();
    void Clear();

    double lastTime = 0; // until then further calls for help are ignored
    int index = 0;       // of the next step
};

} // namespace Core
