#include "engine/device/Sound.h"

#include "engine/device/RegisterDevice.h"
#include "engine/runtime/Program.h"
#include "tests/ContentFolder.h"
#include "tests/ProjectPath.h"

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
    const std::vector<float>& samples = *sound.Samples();
    EXPECT_NEAR(float(samples.size()), (2 + 0.9f + 0.002f) * Mixer::Rate, 10);
    EXPECT_NEAR(Pitch(samples, 14400, 24000), 440, 10);
    EXPECT_NEAR(Pitch(samples, 96000 + 14400, 96000 + 19200), 512, 30) << "gliding down from 880";
    float loudest = 0;
    for (const float sample : samples)
        loudest = std::max(loudest, std::abs(sample));
    EXPECT_FLOAT_EQ(loudest, 0.5f);
}

TEST(Sound, LoopsRingOnFromTheEndIntoTheBeginning) {
    const Sound sound = Made({.play = "bass", .notes = ". . . A2", .ring = 0.8f}, 4);
    const std::vector<float>& samples = *sound.Samples();
    EXPECT_EQ(samples.size(), size_t(0.4f * Mixer::Rate));
    EXPECT_GT(std::abs(*std::max_element(samples.begin(), samples.begin() + 1000)), 0.01f);
    EXPECT_NEAR(samples.front(), samples.back(), 0.02f);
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
        EXPECT_GT(sound->Samples()->size(), 1000u) << entry.path();
        count++;
    }
    EXPECT_GT(count, 5);
}
