// The program's one source of chance. It starts from the seed in the program's options: the same seed gives the same
// game again.
#pragma once

#include <cstdint>

namespace Engine {

class Random {
public:
    Random();

    // Starts anew from this seed.
    static void Seed(uint64_t seed);

    // From 0 to 1, both included.
    static float Value();
    // Both ends included.
    static float Range(float min, float max) { return min + (max - min) * Value(); }
    // From min to max - 1; min when there is nothing between them.
    static int Range(int min, int max);

private:
    uint32_t Next();

    uint64_t state;
};

} // namespace Engine
