/*
 * Mixes as much sound as the caller says time has passed, gathers it in memory and writes it out
 * in one go on destruction, because the header in front holds the final size.
 */
#include "tools/playtest/Recording.h"

#include "engine/device/Audio.h"
#include "engine/runtime/Program.h"

#include <cstdint>
#include <fstream>
#include <stdexcept>

using Engine::Mixer;

Recording::Recording(std::string name) : file(std::move(name)) {
    // Creates or empties the file at once, so a bad path fails before any playing.
    if (!std::ofstream(file))
        throw std::invalid_argument("'" + file + "' can't be written.");
    Engine::Program::Part<Engine::Audio>().Listen();
}

void Recording::GoOn(double seconds) {
    // The fraction left over is carried on: at 800.5 frames a call, the calls mix 800 and 801 in
    // turn.
    missing += seconds * Mixer::Rate;
    const size_t before = samples.size(), frames = size_t(missing);
    missing -= double(frames);
    samples.resize(before + 2 * frames);
    Engine::Program::Part<Engine::Audio>().Mixer().Mix(samples.data() + before, frames);
}

Recording::~Recording() {
    const auto bytes = uint32_t(samples.size() * sizeof(float));
    constexpr uint32_t FrameBytes = 2 * sizeof(float), FloatsInStereo = 3 | 2 << 16,
                       BitsAndBytes = FrameBytes | 32 << 16;
    // The head has 44 bytes; its first size leaves out 8 of them, hence 36.
    const uint32_t head[] = {0x46464952,   bytes + 36,     0x45564157,  0x20746D66,
                             16,           FloatsInStereo, Mixer::Rate, Mixer::Rate * FrameBytes,
                             BitsAndBytes, 0x61746164,     bytes};
    std::ofstream out(file, std::ios::binary);
    out.write(reinterpret_cast<const char*>(head), sizeof(head));
    out.write(reinterpret_cast<const char*>(samples.data()), bytes);
}
