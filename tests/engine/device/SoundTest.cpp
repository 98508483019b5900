#include "engine/device/Sound.h"

#include "engine/device/RegisterDevice.h"
#include "engine/runtime/Program.h"
#include "tests/ContentFolder.h"
#include "tests/ProjectPath.h"

#include <algorithm>
#include <cmath>
#include <gmock/gmock.h>

using namespace Engine;

namespace {

Sound Made(SoundTrack track, int beats = 0) {
    Sound sound;
    sound.beats = beats;
    sound.beat = 0.1f;
    sound.volume = 0.5f;
    sound.tracks = {std::move(track)};
    return sound;
}

const std::vector<float>& Heard(const Sound& sound) {
    sound.Samples()->Wait();
    return sound.Samples()->Samples();
}

float Loudest(const std::vector<float>& samples, size_t from, size_t to) {
    float loudest = 0;
    for (size_t i = from; i < to; ++i)
        loudest = std::max(loudest, std::abs(samples[i]));
    return loudest;
}

// Cycles a second in a stretch of samples, by counting the crossings of zero.
float Pitch(const std::vector<float>& samples, size_t from, size_t to) {
    int crossings = 0;
    for (size_t i = from + 1; i < to; ++i)
        crossings += (samples[i - 1] < 0) != (samples[i] < 0);
    return float(crossings) * Mixer::Rate / float(to - from) / 2;
}

} // namespace

TEST(Sound, NotesFollowEachOtherAtTheirPitch) {
    const Sound sound = Made({.notes = "A4 . A5>A3", .step = 10, .ring = 0.9f});
    const std::vector<float>& samples = Heard(sound);
    EXPECT_NEAR(float(samples.size()), (2 + 0.9f + 0.002f) * Mixer::Rate, 10);
    EXPECT_NEAR(Pitch(samples, 14400, 24000), 440, 10);
    EXPECT_NEAR(Pitch(samples, 96000 + 14400, 96000 + 19200), 512, 30) << "gliding down from 880";
    EXPECT_FLOAT_EQ(Loudest(samples, 0, samples.size()), 0.5f);
}

TEST(Sound, LoopsRingOnFromTheEndIntoTheBeginning) {
    const Sound sound = Made({.play = "bass", .notes = ". . . A2", .ring = 0.8f}, 4);
    const std::vector<float>& samples = Heard(sound);
    EXPECT_EQ(samples.size(), size_t(0.4f * Mixer::Rate));
    EXPECT_GT(std::abs(*std::max_element(samples.begin(), samples.begin() + 1000)), 0.01f);
    EXPECT_NEAR(samples.front(), samples.back(), 0.02f);
}

TEST(Sound, NotesAreAccentedHeldAndRepeated) {
    const Sound sound =
        Made({.notes = "A4 - A4 -", .accents = "1 1 .5", .from = 10, .times = 2, .step = 5, .ring = 0.1f});
    const std::vector<float>& samples = Heard(sound);
    const auto at = [&](float seconds) {
        const size_t from = size_t(seconds * Mixer::Rate);
        return Loudest(samples, from, from + 2400);
    };
    EXPECT_EQ(at(0.9f), 0) << "it begins later";
    EXPECT_NEAR(at(1), 0.5f, 0.05f);
    EXPECT_NEAR(at(1.4f), at(1), 0.1f) << "still held";
    EXPECT_NEAR(at(2), at(1) / 2, 0.05f);
    EXPECT_NEAR(at(3), at(1), 0.05f) << "once more";
}

TEST(Sound, TheRoomAnswers) {
    Sound sound = Made({.play = "wood", .notes = "A5", .ring = 0.05f});
    const size_t dry = Heard(sound).size();
    Sound inRoom = Made({.play = "wood", .notes = "A5", .ring = 0.05f});
    inRoom.room = 0.3f;
    const std::vector<float>& samples = Heard(inRoom);
    ASSERT_GT(samples.size(), dry + Mixer::Rate / 4);
    EXPECT_GT(Loudest(samples, dry, dry + Mixer::Rate / 10), 0.001f);
    EXPECT_NEAR(samples.back(), 0, 0.001f);
}

TEST(Sound, MistakesInTheNotesAreNamed) {
    const auto refusal = [](SoundTrack track) {
        try {
            Made(std::move(track)).Samples();
        } catch (const std::invalid_argument& error) {
            return std::string(error.what());
        }
        return std::string();
    };
    for (const char* note : {"H4", "A", "4", "A44", "Ax4", "A4>"})
        EXPECT_NE(refusal({.notes = note}), "") << note;
    EXPECT_THAT(refusal({.notes = "A4", .accents = "1 loud"}), testing::HasSubstr("loud"));
    EXPECT_THAT(refusal({.play = "voice", .notes = "A4", .vowel = "a>y"}), testing::HasSubstr("y"));
    EXPECT_THAT(refusal({.play = "kazoo", .notes = "A4"}), testing::HasSubstr("kazoo"));

    const ContentFolder content;
    content.Write("Resources/Sounds/Horn.json", R"({"tracks": [{"notes": "A4 H4"}]})");
    const Program program(content.Options());
    RegisterDevice();
    try {
        Assets::Load<Sound>("Sounds/Horn");
        ADD_FAILURE();
    } catch (const std::exception& failure) {
        EXPECT_THAT(failure.what(), testing::HasSubstr("Sounds/Horn.json: 'H4' is no note"));
    }
}

TEST(Sound, EveryAuthoredSoundCanBeHeard) {
    Program program({.contentFolders = {ProjectPath("Assets")}});
    RegisterDevice();
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator(ProjectPath("Assets/Resources/Sounds"))) {
        const auto sound = Assets::Load<Sound>("Sounds/" + entry.path().stem().string());
        const std::vector<float>& samples = Heard(*sound);
        EXPECT_GT(samples.size(), 1000u) << entry.path();
        EXPECT_TRUE(std::ranges::all_of(samples, [](float sample) { return std::abs(sample) <= 1; })) << entry.path();
        count++;
    }
    EXPECT_GT(count, 5);
}
