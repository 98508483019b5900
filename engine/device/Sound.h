// A sound or a piece of music, written down as notes in Sounds/*.json and played by our own small instruments.
//
//     {"beat": 0.08, "volume": 0.5, "tracks": [{"play": "bell", "ring": 0.6, "notes": "B5 E6"}]}
#pragma once

#include "engine/device/Mixer.h"
#include "engine/runtime/Asset.h"

#include <future>

namespace Engine {

// What one instrument plays, one note after the other. Times in seconds, if not in beats.
struct SoundTrack {
    // Struck or plucked: bass, bell, flute, mallet, pad, pluck, wood. Blown or sung: horn, reed, trumpet, voice. Noise:
    // air (wind that whistles at the note's pitch), brush.
    std::string play = "mallet";
    // "C5 F#5 . C4+E4+G4 - C4>C6": notes, a rest, a chord, held a step longer, a glide; "|" is for the eye.
    std::string notes;
    std::string accents; // "1 .7 .8": how loud the steps are, in turn
    float from = 0;      // the beat at which it begins
    int times = 1;       // so often the notes are played
    float step = 1;      // beats from one note to the next
    float hold = 0;      // how long a note stays at its loudest
    float ring = 1;      // until it has died away after that
    float swell = 0;     // until it is at its loudest; 0: as the instrument does it
    float vibrato = 0;   // half tones
    std::string vowel;   // of voices: "a", or "o>a" on the way from one to the other
    float volume = 1;    // among the tracks of this sound
    int crowd = 0; // so many notes, picked and strewn by chance over the whole length, instead of one after the other

    static void Describe(Description<SoundTrack>& d);
};

class Sound : public Asset {
public:
    float beat = 1;   // seconds
    int beats = 0;    // the length of a sound made for playing in a loop; 0: it ends when its last note has died away
    float volume = 1; // of its loudest moment
    float room = 0;   // how loudly the room answers
    std::vector<SoundTrack> tracks;

    float variety = 0;   // by so much its pitch differs by chance each time it is played
    bool climbs = false; // in quick succession each is higher than the one before
    bool isJoy = false;  // music steps back for it

    float Length() const { return beat * float(beats); }
    // Made beside the game when first asked for, and silent until then. Throws std::invalid_argument when the notes are
    // wrong.
    const Mixer::Samples& Samples() const;

    static void Describe(Description<Sound>& d);

protected:
    // Refuses notes and instruments that don't exist.
    void OnEnable() override;

private:
    mutable Mixer::Samples samples;
    mutable std::shared_future<void> making; // ends before the program does
};

} // namespace Engine
