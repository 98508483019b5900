// Records sounds: plays notes on our small instruments, one over the other, into one wave.
#pragma once

#include <random>
#include <string>
#include <vector>

namespace Engine {

struct Instrument;

// How a track is played. Times in seconds.
struct Manner {
    const Instrument* instrument = nullptr;
    float attack = 0;  // until a note is at its loudest
    float ring = 1;    // until it has died away, once it isn't held any more
    float vibrato = 0; // half tones
    std::string vowel; // "a", or "o>a" on the way from one to the other; none is hummed
};

struct Note {
    float start;    // seconds
    float from, to; // cycles a second; the pitch glides
    float hold;     // seconds at full loudness
    float volume;
};

class Studio {
public:
    // Throws std::invalid_argument when there is no such thing.
    static const Instrument& FindInstrument(const std::string& name);
    static float AttackOf(const Instrument& instrument);
    static void CheckVowel(const std::string& vowel);

    // With a fixed length, what rings on past the end is heard at the beginning: a loop without a seam.
    Studio(int rate, size_t length);

    // Notes that are alike are made once, unless each shall be one of a crowd.
    void Play(const Manner& manner, const std::vector<Note>& notes, bool isCrowd);
    // The room answers as loudly as it is told; the loudest moment gets the volume.
    std::vector<float> Finish(float volume, float room);

private:
    using Wave = std::vector<float>;

    Wave Make(const Manner& manner, const Note& note);
    Wave Strike(const Manner& manner, const Note& note) const;
    Wave Blow(const Manner& manner, const Note& note) const;
    Wave Rustle(const Manner& manner, const Note& note);
    void Sing(Wave& wave, const std::string& vowel) const;
    void Echo(float volume);
    size_t Length(const Manner& manner, const Note& note) const;
    float PitchAt(const Manner& manner, const Note& note, size_t sample) const;

    const int rate;
    const bool isLoop;
    Wave samples;
    std::minstd_rand random{1};
};

} // namespace Engine
