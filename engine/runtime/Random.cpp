/*
 * Draws from one state, kept as a part of the running program: each draw moves the sequence on for
 * every caller.
 */
#include "engine/runtime/Random.h"

#include "engine/runtime/Program.h"

namespace Engine {

static Random& Shared() {
    return Program::Part<Random>();
}

Random::Random() : state(Program::Current().Options().seed) {}

void Random::Seed(uint64_t seed) {
    Shared().state = seed;
}

float Random::Value() {
    // 24 bits, which a float holds exactly; all of them set give 1.
    return float(Shared().Next() >> 8) / float(0xFFFFFF);
}

int Random::Range(int min, int max) {
    if (max <= min)
        return min;
    const uint64_t span = uint64_t(int64_t(max) - min);
    // Scales 32 bits to the span: with 6, a draw of 2^31 gives 3.
    return int(min + int64_t(Shared().Next() * span >> 32));
}

// splitmix64: one addition a step, then a thorough stir.
uint32_t Random::Next() {
    uint64_t z = state += 0x9E3779B97F4A7C15;
    z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
    z = (z ^ z >> 27) * 0x94D049BB133111EB;
    return uint32_t((z ^ z >> 31) >> 32);
}

} // namespace Engine
