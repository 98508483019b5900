// A sound or a piece of music, written down as notes in Sounds/*.json and played by our own small instruments.
//
//     {"beat": 0.08, "volume": 0.5, "tracks": [{"play": "bell", "ring": 0.6, "notes": "B5 E6"}]}
#pragma once

#include "engine/device/Mixer.h"
#include "engine/runtime/Asset.h"

namespace Engine {

// What one instrument plays, one note after the other.
struct SoundTrack {
    std::string play = "mallet"; // bass, bell, mallet, pad, pluck, voice, air (wind that whistles at the note's pitch)
    std::string notes;           // "C5 F#5 . C4+E4+G4 C4>C6": notes, a rest, a chord, a glide; "|" is for the eye
    float step = 1;              // beats from one note to the next
    float ring = 1;              // seconds until a note has died away
    float volume = 1;            // among the tracks of this sound
    int crowd = 0; // so many notes, picked and strewn by chance over the whole length, instead of one after the other

    static void Describe(Description<SoundTrack>& d);
};

class Sound : public Asset {
public:
    float beat = 1;   // seconds
    int beats = 0;    // the length of a sound made for playing in a loop; 0: it ends when its last note has died away
    float volume = 1; // of its loudest moment
    std::vector<SoundTrack> tracks;

    // Made when first asked for.
    const Mixer::Samples& Samples() const;

    static void Describe(Description<Sound>& d);

protected:
    // Refuses notes and instruments that don't exist.
    void OnEnable() override;

private:
    mutable Mixer::Samples samples;
};

} // namespace Engine
