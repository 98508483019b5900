#include "engine/device/Mixer.h"

#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>
#include <stdexcept>

using namespace Engine;

namespace {

Mixer::Samples Constant(float value, size_t size) {
    return std::make_shared<const std::vector<float>>(size, value);
}

std::vector<float> Mixed(Mixer& mixer, size_t frames) {
    std::vector<float> output(frames * 2);
    mixer.Mix(output.data(), frames);
    return output;
}

} // namespace

TEST(Mixer, VoicesEndRepeatAndAddUp) {
    Mixer mixer;
    const auto once = mixer.Play(Constant(0.25f, 100), {.pan = 1});
    const auto loop = mixer.Play(Constant(0.25f, 30), {.bus = Bus::Music, .volume = 0.5f, .loop = true});
    const std::vector<float> output = Mixed(mixer, 200);
    EXPECT_FLOAT_EQ(output[0], 0.125f) << "left hears only the loop";
    EXPECT_FLOAT_EQ(output[1], 0.375f);
    EXPECT_FLOAT_EQ(output[199 * 2 + 1], 0.125f);
    EXPECT_FALSE(mixer.IsPlaying(once));
    EXPECT_TRUE(mixer.IsPlaying(loop));
    mixer.Stop(loop);
    EXPECT_FALSE(mixer.IsPlaying(loop));
    EXPECT_THROW(mixer.Play(nullptr, {}), std::invalid_argument);
}

TEST(Mixer, TimePassesAlikeWithAndWithoutEars) {
    for (const float pitch : {1.0f, 0.5f, 2.0f}) {
        Mixer heard, unheard;
        const auto voice = heard.Play(Constant(1, 1000), {.pitch = pitch});
        EXPECT_EQ(voice, unheard.Play(Constant(1, 1000), {.pitch = pitch}));
        int frames = 0;
        for (; heard.IsPlaying(voice); frames += 100) {
            EXPECT_TRUE(unheard.IsPlaying(voice));
            Mixed(heard, 100);
            unheard.Advance(100);
        }
        EXPECT_FALSE(unheard.IsPlaying(voice));
        EXPECT_EQ(frames, 1000 / pitch);
    }
}

TEST(Mixer, BusesGlideAndPausesLoseNothing) {
    Mixer mixer;
    const auto voice = mixer.Play(Constant(0.5f, 1000), {.loop = true});
    mixer.SetVolume(Bus::Sound, 0, 0.01f); // 480 frames
    const std::vector<float> output = Mixed(mixer, 600);
    EXPECT_NEAR(output[240 * 2], 0.25f, 0.01f);
    EXPECT_EQ(output[500 * 2], 0);
    mixer.SetVolume(Bus::Sound, 1, 0);
    mixer.SetPaused(true);
    EXPECT_EQ(Mixed(mixer, 10)[0], 0);
    mixer.Advance(5000);
    mixer.SetPaused(false);
    EXPECT_TRUE(mixer.IsPlaying(voice));
    EXPECT_EQ(Mixed(mixer, 10)[0], 0.5f);
}

TEST(Mixer, ThereIsAlwaysRoomAndNothingBreaks) {
    Mixer mixer;
    const auto music = mixer.Play(Constant(0.5f, 10), {.loop = true});
    Mixer::Voice last = 0;
    for (int i = 0; i < 500; ++i)
        last = mixer.Play(Constant(0.5f, 1000), {});
    EXPECT_TRUE(mixer.IsPlaying(music) && mixer.IsPlaying(last));
    for (const float sample : Mixed(mixer, 100))
        EXPECT_LE(std::abs(sample), 1);
}
