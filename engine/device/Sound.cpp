#include "engine/device/Sound.h"

#include "engine/runtime/Geometry.h"
#include "engine/runtime/ValueTypes.h"
#include "engine/runtime/Words.h"

#include <random>
#include <stdexcept>

namespace Engine {

namespace {

// An instrument is a bundle of pure tones, each a multiple of the note's pitch.
struct Tone {
    float ratio, volume;
    float ring; // as a share of the note's
};
struct Instrument {
    std::string_view name;
    float attack; // seconds until a note is at its loudest
    std::vector<Tone> tones;
};
const Instrument Instruments[] = {
    {"air", 0.08f, {}},
    {"bass", 0.006f, {{1, 1, 1}, {2, 0.4f, 0.6f}, {3, 0.12f, 0.3f}}},
    {"bell", 0.001f, {{1, 1, 1}, {2.76f, 0.45f, 0.6f}, {5.4f, 0.2f, 0.35f}, {8.93f, 0.1f, 0.2f}}},
    {"mallet", 0.002f, {{1, 1, 1}, {3.93f, 0.22f, 0.3f}, {9.6f, 0.05f, 0.08f}}},
    {"pad", 0.25f, {{1, 1, 1}, {1.004f, 0.7f, 1}, {2, 0.3f, 1}, {3.003f, 0.1f, 0.8f}}},
    {"pluck", 0.002f, {{1, 1, 1}, {2, 0.5f, 0.6f}, {3, 0.3f, 0.42f}, {4, 0.18f, 0.3f}, {5, 0.1f, 0.22f}}},
    {"voice", 0.07f, {{1, 0.5f, 1}, {2, 0.8f, 1}, {3, 1, 1}, {4, 0.5f, 1}, {5, 0.2f, 1}, {7, 0.12f, 1}}},
};

const Instrument& FindInstrument(const std::string& name) {
    for (const Instrument& instrument : Instruments)
        if (instrument.name == name)
            return instrument;
    throw std::invalid_argument("There is no instrument '" + name + "'.");
}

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

struct Note {
    float start, from, to; // seconds; the pitch glides
    float volume;
};

class Studio {
public:
    // With a fixed length, what rings on past the end is heard at the beginning: a loop without a seam.
    explicit Studio(size_t length) : isLoop(length > 0), samples(length) {}

    void Play(const Instrument& instrument, const Note& note, float ring) {
        if (instrument.tones.empty())
            Blow(note, instrument.attack, ring);
        else
            Ring(instrument, note, ring);
    }

    std::vector<float> Finish(float volume) {
        float loudest = 0;
        for (const float sample : samples)
            loudest = std::max(loudest, std::abs(sample));
        for (float& sample : samples)
            sample *= loudest > 0 ? volume / loudest : 0;
        return std::move(samples);
    }

private:
    static constexpr size_t Stretch = 64; // samples for which a pitch stays the same while it glides

    // Each tone is a pointer that turns and shrinks a little with every sample. All tones go side by side, so that the
    // processor can take them in one step.
    void Ring(const Instrument& instrument, const Note& note, float ring) {
        std::array<float, 8> x{}, y{}, turnX{}, turnY{};
        for (size_t tone = 0; tone < instrument.tones.size(); ++tone)
            x[tone] = instrument.tones[tone].volume * note.volume;
        const size_t start = size_t(note.start * Mixer::Rate);
        const size_t count = size_t((ring + instrument.attack) * Mixer::Rate);
        for (size_t i = 0; i < count; i += Stretch) {
            const float pitch = note.from * std::pow(note.to / note.from, float(i) / float(count));
            for (size_t tone = 0; tone < instrument.tones.size(); ++tone) {
                const auto [ratio, volume, share] = instrument.tones[tone];
                const float angle = 2 * Pi * pitch * ratio / Mixer::Rate;
                // Silence: what has died away, and what is too high to be played without a false sound.
                const bool isHeard = x[tone] * x[tone] + y[tone] * y[tone] > 1e-12f && angle < Pi * 0.8f;
                const float fade = isHeard ? std::pow(0.001f, 1 / (ring * share * Mixer::Rate)) : 0;
                turnX[tone] = std::cos(angle) * fade;
                turnY[tone] = std::sin(angle) * fade;
            }
            for (size_t j = i; j < std::min(i + Stretch, count); ++j) {
                float sum = 0;
                for (size_t tone = 0; tone < x.size(); ++tone) {
                    sum += y[tone];
                    const float turned = x[tone] * turnX[tone] - y[tone] * turnY[tone];
                    y[tone] = y[tone] * turnX[tone] + x[tone] * turnY[tone];
                    x[tone] = turned;
                }
                At(start + j) += sum * std::min(float(j) / (instrument.attack * Mixer::Rate), 1.0f);
            }
        }
    }

    // Noise through a narrow filter, swelling and fading.
    void Blow(const Note& note, float attack, float ring) {
        const size_t start = size_t(note.start * Mixer::Rate), count = size_t((ring + attack) * Mixer::Rate);
        float low = 0, band = 0;
        for (size_t i = 0; i < count; ++i) {
            const float share = float(i) / float(count);
            const float pitch = note.from * std::pow(note.to / note.from, share);
            const float tuning = 2 * std::sin(Pi * std::min(pitch / Mixer::Rate, 0.16f));
            const float noise = float(random()) / float(random.max()) * 2 - 1;
            low += tuning * band;
            band += tuning * (noise - low - 0.35f * band);
            const float swell = std::sin(Pi * std::pow(share, 0.6f));
            At(start + i) += band * swell * swell * note.volume;
        }
    }

    float& At(size_t index) {
        if (isLoop)
            return samples[index % samples.size()];
        if (index >= samples.size())
            samples.resize(index + 1);
        return samples[index];
    }

    bool isLoop;
    std::vector<float> samples;
    std::minstd_rand random{1};
};

std::vector<Note> NotesOf(const SoundTrack& track, float beat) {
    std::vector<Note> notes;
    float start = 0;
    for (const std::string_view word : WordsOf(track.notes)) {
        if (word == "|")
            continue;
        if (word != ".")
            for (const std::string_view tone : WordsOf(word, '+')) {
                const size_t arrow = tone.find('>');
                const float from = Pitch(tone.substr(0, arrow));
                const float to = arrow == tone.npos ? from : Pitch(tone.substr(arrow + 1));
                notes.push_back({start, from, to, track.volume});
            }
        start += track.step * beat;
    }
    return notes;
}

std::vector<float> Record(const Sound& sound) {
    const float length = float(sound.beats) * sound.beat;
    Studio studio(size_t(length * Mixer::Rate));
    std::minstd_rand random(1);
    const auto chance = [&] { return float(random()) / float(random.max()); };
    for (const SoundTrack& track : sound.tracks) {
        const Instrument& instrument = FindInstrument(track.play);
        const std::vector<Note> notes = NotesOf(track, sound.beat);
        if (track.crowd == 0 || notes.empty()) {
            for (const Note& note : notes)
                studio.Play(instrument, note, track.ring);
            continue;
        }
        for (int i = 0; i < track.crowd; ++i) {
            Note note = notes[random() % notes.size()];
            const float detune = 0.94f + 0.12f * chance();
            note = {chance() * length, note.from * detune, note.to * detune, note.volume * (0.3f + 0.7f * chance())};
            studio.Play(instrument, note, track.ring * (0.6f + 0.8f * chance()));
        }
    }
    return studio.Finish(sound.volume);
}

} // namespace

void SoundTrack::Describe(Description<SoundTrack>& d) {
    d.Authored<&SoundTrack::play, &SoundTrack::notes, &SoundTrack::step, &SoundTrack::ring, &SoundTrack::volume,
               &SoundTrack::crowd>();
}

void Sound::Describe(Description<Sound>& d) {
    d.Bases<Asset>();
    d.Authored<&Sound::beat, &Sound::beats, &Sound::volume, &Sound::tracks>();
}

void Sound::OnEnable() {
    for (const SoundTrack& track : tracks) {
        FindInstrument(track.play);
        NotesOf(track, beat);
    }
}

const Mixer::Samples& Sound::Samples() const {
    if (!samples)
        samples = std::make_shared<const std::vector<float>>(Record(*this));
    return samples;
}

} // namespace Engine
