#include "engine/device/Sound.h"

#include "engine/device/Studio.h"
#include "engine/runtime/Geometry.h"
#include "engine/runtime/Numbers.h"
#include "engine/runtime/ValueTypes.h"
#include "engine/runtime/Words.h"

#include <stdexcept>

namespace Engine {
namespace {

// "A4", "F#5", "Bb3" as cycles a second.
float Pitch(std::string_view note) {
    constexpr std::string_view Names = "C D EF G A B";
    const size_t name = note.empty() ? std::string_view::npos : Names.find(note[0]);
    const int sharp = note.size() == 3 ? (note[1] == '#') - (note[1] == 'b') : 0;
    const int octave = note.empty() ? -1 : note.back() - '0';
    if (name == std::string_view::npos || note[0] == ' ' || octave < 0 || octave > 9 || note.size() != 2 + (sharp != 0))
        throw std::invalid_argument("'" + std::string(note) + "' is no note.");
    return 440 * std::exp2((float(name) + float(sharp) - 9) / 12 + float(octave) - 4);
}

std::vector<float> Accents(const SoundTrack& track) {
    std::vector<float> accents;
    for (const std::string_view word : WordsOf(track.accents)) {
        const std::optional<float> accent = ParseNumber<float>(word);
        if (!accent)
            throw std::invalid_argument("'" + std::string(word) + "' is no loudness.");
        accents.push_back(*accent);
    }
    return accents.empty() ? std::vector<float>{1} : accents;
}

// A track as the studio plays it.
struct Part {
    Manner manner;
    std::vector<Note> notes;
    float start = 0, end = 0; // seconds
    int crowd = 0;
};

Part Read(const SoundTrack& track, float beat) {
    const Instrument& instrument = Studio::FindInstrument(track.play);
    Studio::CheckVowel(track.vowel);
    Part part{{&instrument, track.swell > 0 ? track.swell : Studio::AttackOf(instrument), track.ring, track.vibrato,
               track.vowel}};
    part.start = part.end = track.from * beat;
    part.crowd = track.crowd;
    const std::vector<float> accents = Accents(track);
    const float step = track.step * beat;
    size_t steps = 0, last = 0; // the first note of the last chord
    for (int time = 0; time < track.times; ++time)
        for (const std::string_view word : WordsOf(track.notes)) {
            if (word == "|")
                continue;
            if (word == "-") {
                for (size_t i = last; i < part.notes.size(); ++i)
                    part.notes[i].hold += step;
            } else if (word == ".") {
                last = part.notes.size();
            } else {
                last = part.notes.size();
                for (const std::string_view tone : WordsOf(word, '+')) {
                    const size_t arrow = tone.find('>');
                    const float from = Pitch(tone.substr(0, arrow));
                    const float to = arrow == tone.npos ? from : Pitch(tone.substr(arrow + 1));
                    part.notes.push_back(
                        {part.end, from, to, track.hold, track.volume * accents[steps % accents.size()]});
                }
            }
            part.end += step;
            ++steps;
        }
    return part;
}

std::vector<float> Record(const std::vector<Part>& parts, int rate, float length, float volume, float room) {
    Studio studio(rate, size_t(length * float(rate)));
    std::minstd_rand random(1);
    const auto chance = [&] { return float(random()) / float(random.max()); };
    for (Part part : parts) {
        if (part.notes.empty())
            continue;
        if (part.crowd == 0) {
            for (Note& note : part.notes)
                if (length > 0) { // human hands
                    const float late = chance();
                    note.start += 0.012f * late;
                    note.volume *= 1 - 0.12f * late;
                }
            studio.Play(part.manner, part.notes, false);
            continue;
        }
        const float start = length > 0 ? 0 : part.start, end = length > 0 ? length : part.end;
        for (int i = 0; i < part.crowd; ++i) {
            Note note = part.notes[random() % part.notes.size()];
            const float detune = 0.94f + 0.12f * chance();
            note.start = Mix(start, end, chance());
            note.from *= detune;
            note.to *= detune;
            note.volume *= 0.3f + 0.7f * chance();
            Manner manner = part.manner;
            manner.ring *= 0.6f + 0.8f * chance();
            studio.Play(manner, {note}, true);
        }
    }
    return studio.Finish(volume, room);
}

} // namespace

const Mixer::Samples& Sound::Samples() const {
    if (samples)
        return samples;
    std::vector<Part> parts;
    for (const SoundTrack& track : tracks)
        parts.push_back(Read(track, beat));
    constexpr float Long = 30; // seconds; music does with half of the samples, in half of the memory
    const int rate = Length() > Long ? Mixer::Rate / 2 : Mixer::Rate;
    const auto wave = std::make_shared<Wave>(rate);
    making =
        std::async(std::launch::async, [=, parts = std::move(parts), length = Length(), volume = volume, room = room] {
            wave->Finish(Record(parts, rate, length, volume, room));
        }).share();
    samples = wave;
    return samples;
}

void SoundTrack::Describe(Description<SoundTrack>& d) {
    d.Authored<&SoundTrack::play, &SoundTrack::notes, &SoundTrack::accents, &SoundTrack::from, &SoundTrack::times,
               &SoundTrack::step, &SoundTrack::hold, &SoundTrack::ring, &SoundTrack::swell, &SoundTrack::vibrato,
               &SoundTrack::vowel, &SoundTrack::volume, &SoundTrack::crowd>();
}

void Sound::OnEnable() {
    for (const SoundTrack& track : tracks)
        Read(track, beat);
}

void Sound::Describe(Description<Sound>& d) {
    d.Bases<Asset>();
    d.Authored<&Sound::beat, &Sound::beats, &Sound::volume, &Sound::room, &Sound::tracks, &Sound::variety,
               &Sound::climbs, &Sound::isJoy>();
}

} // namespace Engine
