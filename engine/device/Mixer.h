// Mixes what sounds at the moment into one stereo signal. Knows no device: whoever wants to hear it calls Mix, from
// any thread; whoever has no ears calls Advance, and sounds end when they would have.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <mutex>
#include <vector>

namespace Engine {

enum class Bus { Sound, Music };

class Mixer {
public:
    static constexpr int Rate = 48000;
    using Samples = std::shared_ptr<const std::vector<float>>;
    using Voice = uint64_t; // names one playing for ever; 0 is none

    struct Playing {
        Bus bus = Bus::Sound;
        float volume = 1;
        float pitch = 1; // 2 is an octave higher and half as long
        float pan = 0;   // -1 left, 1 right
        bool loop = false;
    };

    // There is always room for one more: among very many voices the oldest that would end on its own gives way.
    Voice Play(Samples samples, Playing how);
    // Voices that have ended stay as they are.
    void Change(Voice voice, Playing how);
    void Stop(Voice voice);
    bool IsPlaying(Voice voice) const;

    // Lets the loudness of a bus glide to a value within some seconds.
    void SetVolume(Bus bus, float volume, float seconds);
    // While paused all is silent, and everything goes on later from where it was.
    void SetPaused(bool paused);

    // Writes the next frames as pairs of left and right, none louder than 1.
    void Mix(float* output, size_t frames);
    void Advance(size_t frames);

private:
    struct Source {
        Voice name;
        Samples samples;
        Playing how;
        double position = 0;

        bool HasEnded() const { return position >= double(samples->size()); }
        bool Is(Voice voice) const { return name == voice && !HasEnded(); }
        void Advance(size_t frames);
    };
    struct Level {
        float value = 1, target = 1, step = 0; // a step for each frame

        float Next();
    };

    mutable std::mutex mutex;
    std::vector<Source> sources;
    std::array<Level, 2> levels;
    Voice last = 0;
    bool isPaused = false;
};

} // namespace Engine
