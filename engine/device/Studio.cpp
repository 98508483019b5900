#include "engine/device/Studio.h"

#include "engine/runtime/Geometry.h"

#include <array>
#include <map>
#include <stdexcept>
#include <tuple>

namespace Engine {

// What is struck or plucked is a bundle of pure tones, each a multiple of the note's pitch. What is blown or sung is a
// row of pulses. The rest is noise.
struct Instrument {
    struct Tone {
        float ratio, volume;
        float ring; // as a share of the note's
    };

    std::string_view name;
    float attack; // seconds until a note is at its loudest
    std::vector<Tone> tones;
    float brightness = 0; // of pulses: above so many cycles a second their overtones fade
    float width = 0;      // of noise: how far it strays from the note's pitch
};

namespace {

const Instrument Instruments[] = {
    {"bass", 0.006f, {{1, 1, 1}, {2, 0.4f, 0.6f}, {3, 0.12f, 0.3f}}},
    {"bell", 0.001f, {{1, 1, 1}, {2.76f, 0.45f, 0.6f}, {5.4f, 0.2f, 0.35f}, {8.93f, 0.1f, 0.2f}}},
    {"flute", 0.05f, {{1, 1, 1}, {2, 0.14f, 0.8f}, {3, 0.07f, 0.6f}}},
    {"mallet", 0.002f, {{1, 1, 1}, {3.93f, 0.22f, 0.3f}, {9.6f, 0.05f, 0.08f}}},
    {"pad", 0.25f, {{1, 1, 1}, {1.004f, 0.7f, 1}, {2, 0.3f, 1}, {3.003f, 0.1f, 0.8f}}},
    {"pluck", 0.002f, {{1, 1, 1}, {2, 0.5f, 0.6f}, {3, 0.3f, 0.42f}, {4, 0.18f, 0.3f}, {5, 0.1f, 0.22f}}},
    {"wood", 0.0015f, {{1, 1, 1}, {2.57f, 0.3f, 0.5f}, {4.95f, 0.1f, 0.3f}}},
    {"horn", 0.05f, {}, 1000},
    {"reed", 0.04f, {}, 1500},
    {"trumpet", 0.025f, {}, 2000},
    {"voice", 0.06f, {}, 2500},
    {"air", 0.08f, {}, 0, 0.6f},
    {"brush", 0.002f, {}, 0, 1},
};

// Where a mouth rings, in cycles a second.
struct Vowel {
    char name;
    std::array<float, 3> pitches;
};
constexpr Vowel Vowels[] = {
    {'a', {750, 1200, 2500}}, {'e', {480, 1750, 2500}}, {'i', {300, 2100, 2800}},
    {'o', {480, 850, 2400}},  {'u', {330, 700, 2200}},
};
constexpr float VowelVolumes[] = {0.2f, 0.12f, 0.024f};

const Vowel& FindVowel(char name) {
    for (const Vowel& vowel : Vowels)
        if (vowel.name == name)
            return vowel;
    throw std::invalid_argument(std::string("There is no vowel '") + name + "'.");
}

constexpr int FullRate = 48000; // samples a second for which the instruments were tuned
constexpr size_t Stretch = 64;  // samples for which a pitch stays the same while it glides

float Squared(float x) {
    return x * x;
}

// Lets through what is near to its pitch.
struct Filter {
    static float Tuning(float pitch, int rate) { return 2 * std::sin(Pi * std::min(pitch / float(rate), 0.16f)); }
    float Pass(float in, float tuning, float width) {
        low += tuning * band;
        band += tuning * (in - low - width * band);
        return band;
    }
    float low = 0, band = 0;
};

// The loudness of a note that is blown, sung or brushed.
float Loudness(const Manner& manner, const Note& note, float seconds) {
    const float share = std::min(seconds / manner.attack, 1.0f), over = seconds - manner.attack - note.hold;
    return share * share * (3 - 2 * share) * (over > 0 ? std::pow(0.001f, over / manner.ring) : 1);
}

// Hard walls on all sides: what they give back comes later and duller each time.
class Room {
public:
    explicit Room(int rate) : damping(1 - std::pow(0.45f, float(FullRate) / float(rate))) {
        constexpr int Lengths[] = {1427, 1781, 1973, 2099, 241, 83}; // samples at 48,000 a second
        for (size_t i = 0; i < delays.size(); ++i)
            delays[i].resize(size_t(Lengths[i] * rate / FullRate));
    }
    float Answer(float sound) {
        float sum = 0;
        for (size_t i = 0; i < 4; ++i) {
            float& place = Next(i);
            sum += place / 4;
            dull[i] += damping * (place - dull[i]);
            place = sound + 0.72f * dull[i];
        }
        for (size_t i = 4; i < 6; ++i) {
            float& place = Next(i);
            const float out = place - 0.6f * sum;
            place = sum + 0.6f * out;
            sum = out;
        }
        return sum;
    }

private:
    float& Next(size_t delay) {
        size_t& at = places[delay];
        at = at + 1 < delays[delay].size() ? at + 1 : 0;
        return delays[delay][at];
    }

    float damping;
    std::array<std::vector<float>, 6> delays;
    std::array<size_t, 6> places{};
    std::array<float, 4> dull{};
};

} // namespace

const Instrument& Studio::FindInstrument(const std::string& name) {
    for (const Instrument& instrument : Instruments)
        if (instrument.name == name)
            return instrument;
    throw std::invalid_argument("There is no instrument '" + name + "'.");
}

float Studio::AttackOf(const Instrument& instrument) {
    return instrument.attack;
}

void Studio::CheckVowel(const std::string& vowel) {
    if (vowel.empty())
        return;
    if (vowel.size() != 1 && (vowel.size() != 3 || vowel[1] != '>'))
        throw std::invalid_argument("'" + vowel + "' is no vowel.");
    FindVowel(vowel.front());
    FindVowel(vowel.back());
}

Studio::Studio(int rate, size_t length) : rate(rate), isLoop(length > 0), samples(length) {}

void Studio::Play(const Manner& manner, const std::vector<Note>& notes, bool isCrowd) {
    const bool isNoise = manner.instrument->width > 0;
    std::map<std::tuple<float, float, float>, Wave> known;
    for (const Note& note : notes) {
        Wave& wave = known[{note.from, note.to, note.hold}];
        if (wave.empty() || isNoise || isCrowd)
            wave = Make(manner, note);
        const size_t start = size_t(note.start * float(rate));
        if (!isLoop && start + wave.size() > samples.size())
            samples.resize(start + wave.size());
        for (size_t i = 0, at = isLoop ? start % samples.size() : start; i < wave.size(); ++i) {
            samples[at] += wave[i] * note.volume;
            if (++at == samples.size() && isLoop)
                at = 0;
        }
    }
}

Studio::Wave Studio::Make(const Manner& manner, const Note& note) {
    Wave wave = manner.instrument->width > 0        ? Rustle(manner, note)
                : manner.instrument->brightness > 0 ? Blow(manner, note)
                                                    : Strike(manner, note);
    if (!manner.vowel.empty())
        Sing(wave, manner.vowel);
    return wave;
}

size_t Studio::Length(const Manner& manner, const Note& note) const {
    return size_t((manner.attack + note.hold + manner.ring) * float(rate));
}

float Studio::PitchAt(const Manner& manner, const Note& note, size_t sample) const {
    const float share = float(sample) / float(Length(manner, note)), seconds = float(sample) / float(rate);
    const float tremble = manner.vibrato / 12 * std::min(seconds / 0.3f, 1.0f) * std::sin(2 * Pi * 5.3f * seconds);
    return note.from * std::pow(note.to / note.from, share) * std::exp2(tremble);
}

// Each tone is a pointer that turns and shrinks a little with every sample. All tones go side by side, so that the
// processor can take them in one step.
Studio::Wave Studio::Strike(const Manner& manner, const Note& note) const {
    const std::vector<Instrument::Tone>& tones = manner.instrument->tones;
    std::array<float, 8> x{}, y{}, turnX{}, turnY{};
    for (size_t tone = 0; tone < tones.size(); ++tone)
        x[tone] = tones[tone].volume;
    Wave wave(Length(manner, note));
    for (size_t i = 0; i < wave.size(); i += Stretch) {
        const float pitch = PitchAt(manner, note, i);
        const bool isHeld = float(i) < note.hold * float(rate);
        for (size_t tone = 0; tone < tones.size(); ++tone) {
            const auto [ratio, volume, share] = tones[tone];
            const float angle = 2 * Pi * pitch * ratio / float(rate);
            // Silence: what has died away, and what is too high to be played without a false sound.
            const bool isHeard = x[tone] * x[tone] + y[tone] * y[tone] > 1e-12f && angle < Pi * 0.8f;
            const float fade = !isHeard ? 0 : isHeld ? 1 : std::pow(0.001f, 1 / (manner.ring * share * float(rate)));
            turnX[tone] = std::cos(angle) * fade;
            turnY[tone] = std::sin(angle) * fade;
        }
        for (size_t j = i; j < std::min(i + Stretch, wave.size()); ++j) {
            float sum = 0;
            for (size_t tone = 0; tone < x.size(); ++tone) {
                sum += y[tone];
                const float turned = x[tone] * turnX[tone] - y[tone] * turnY[tone];
                y[tone] = y[tone] * turnX[tone] + x[tone] * turnY[tone];
                x[tone] = turned;
            }
            wave[j] = sum * std::min(float(j) / (manner.attack * float(rate)), 1.0f);
        }
    }
    return wave;
}

// The louder, the sharper the pulses: loud is bright.
Studio::Wave Studio::Blow(const Manner& manner, const Note& note) const {
    const float settling = 0.004f * FullRate / float(rate);
    Wave wave(Length(manner, note));
    float turn = 0, mean = 0, pitch = 0;
    for (size_t i = 0; i < wave.size(); ++i) {
        if (i % Stretch == 0)
            pitch = PitchAt(manner, note, i);
        const float loudness = Loudness(manner, note, float(i) / float(rate));
        const float sharpness = Squared(manner.instrument->brightness * (0.35f + 0.65f * loudness) / pitch) / 2 + 0.2f;
        const float pulse =
            loudness * std::sqrt(std::sqrt(sharpness)) * std::exp(sharpness * (std::cos(2 * Pi * turn) - 1));
        turn += pitch / float(rate);
        turn -= std::floor(turn);
        mean += settling * (pulse - mean);
        wave[i] = pulse - mean;
    }
    return wave;
}

// Lets the wave ring in a mouth, which goes from the first vowel to the last.
void Studio::Sing(Wave& wave, const std::string& vowel) const {
    const std::array<float, 3>& first = FindVowel(vowel.front()).pitches;
    const std::array<float, 3>& last = FindVowel(vowel.back()).pitches;
    std::array<Filter, 3> mouth;
    std::array<float, 3> tunings{};
    for (size_t i = 0; i < wave.size(); ++i) {
        const float share = std::min(1.5f * float(i) / float(wave.size()), 1.0f);
        float sum = 0;
        for (size_t k = 0; k < mouth.size(); ++k) {
            if (i % Stretch == 0)
                tunings[k] = Filter::Tuning(Mix(first[k], last[k], share), rate);
            sum += VowelVolumes[k] * mouth[k].Pass(wave[i], tunings[k], 0.2f);
        }
        wave[i] = sum;
    }
}

// Noise through a narrow filter. Wind that isn't held swells and fades.
Studio::Wave Studio::Rustle(const Manner& manner, const Note& note) {
    Wave wave(Length(manner, note));
    const float width = manner.instrument->width;
    const bool isWind = width < 1 && note.hold == 0;
    Filter first, second;
    float tuning = 0;
    for (size_t i = 0; i < wave.size(); ++i) {
        if (i % Stretch == 0)
            tuning = Filter::Tuning(PitchAt(manner, note, i), rate);
        const float noise = float(random()) / float(random.max()) * 2 - 1;
        const float swell = isWind ? Squared(std::sin(Pi * std::pow(float(i) / float(wave.size()), 0.6f)))
                                   : Loudness(manner, note, float(i) / float(rate));
        wave[i] = second.Pass(first.Pass(noise, tuning, width), tuning, width) * swell;
    }
    return wave;
}

void Studio::Echo(float volume) {
    Room room(rate);
    const size_t second = std::min(size_t(rate), samples.size());
    if (isLoop) // the end is heard at the beginning
        for (size_t i = samples.size() - second; i < samples.size(); ++i)
            room.Answer(samples[i]);
    else
        samples.resize(samples.size() + size_t(0.4f * float(rate)));
    for (float& sample : samples)
        sample += volume * room.Answer(sample);
    const size_t fade = isLoop ? 0 : size_t(0.1f * float(rate));
    for (size_t i = 0; i < fade; ++i)
        samples[samples.size() - 1 - i] *= float(i) / float(fade);
}

std::vector<float> Studio::Finish(float volume, float room) {
    if (room > 0)
        Echo(room);
    float loudest = 0;
    for (const float sample : samples)
        loudest = std::max(loudest, std::abs(sample));
    for (float& sample : samples)
        sample *= loudest > 0 ? volume / loudest : 0;
    return std::move(samples);
}

} // namespace Engine
