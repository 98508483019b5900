/*
 * Checks values that live in the player's preferences: what is written for each kind, what is read
 * back, and when a change is told. The fixture holds a running program and its store, so a test
 * can look at the raw entry or alter it behind the preference's back. Count adds up the change
 * events.
 */
#include "packages/helpers/Reactive/ReactivePlayerPref.h"

#include "engine/device/Preferences.h"
#include "engine/runtime/Program.h"

#include <cmath>
#include <gmock/gmock.h>

namespace Korvane::Helpers {
namespace {

using Engine::DateTime;
using Engine::TimeSpan;

struct ReactivePlayerPrefTest : testing::Test {
    Engine::Program program;
    // Fetched from the program, which therefore has to be declared first.
    Engine::Preferences& store = Engine::Program::Part<Engine::Preferences>();
    Engine::Trackable listener;
    int changes = 0;

    template <class T>
    void Count(ReactivePlayerPref<T>& preference) {
        preference.OnChanged.AddListener(&listener, [this] { ++changes; });
    }
};

TEST_F(ReactivePlayerPrefTest, WritesOnlyWhatDiffers) {
    ReactivePlayerPrefBool sound("sound", true), same("sound", true);
    Count(sound);
    EXPECT_TRUE(sound.IsDefault());
    EXPECT_EQ(ToString(sound), "sound=True");
    sound.Set(true);
    EXPECT_EQ(changes, 0);
    EXPECT_FALSE(store.HasKey("sound"));
    sound.Set(false);
    EXPECT_EQ(changes, 1);
    // False is stored as the number 0; the 5 is the fallback for a missing key.
    EXPECT_EQ(store.Int("sound", 5), 0);
    // The other preference has the same key and sees the new value without being set, as it does
    // the 5 below, which reads as true.
    EXPECT_FALSE(same);
    store.Set("sound", 5);
    EXPECT_TRUE(sound);
}

TEST_F(ReactivePlayerPrefTest, KeepsEveryKind) {
    ReactivePlayerPrefInt tab("tab", 2);
    ReactivePlayerPrefFloat volume("volume", 0.5f);
    ReactivePlayerPrefString place("place", "City");
    tab.Set(3);
    volume.Set(0.1f);
    place.Set("Harbour");
    EXPECT_EQ(tab, 3);
    EXPECT_EQ(volume, 0.1f);
    EXPECT_EQ(place.Value(), "Harbour");
    Count(volume);
    // The first call is a change from 0.1. The second is none, although NAN == NAN is false in
    // C++.
    volume.Set(NAN);
    volume.Set(NAN);
    EXPECT_EQ(changes, 1);
}

TEST_F(ReactivePlayerPrefTest, KeepsDatesToTheSecond) {
    // Five ticks are a fraction of a second, which the stored text can't hold.
    const DateTime exact = DateTime(2024, 12, 31, 23, 59, 59) + TimeSpan(5);
    ReactivePlayerPrefDateTime last("last", DateTime(2000, 1, 1));
    Count(last);
    last.Set(exact);
    EXPECT_EQ(store.Text("last"), "12/31/2024 23:59:59");
    EXPECT_EQ(last, DateTime(2024, 12, 31, 23, 59, 59));
    last.Set(exact);
    EXPECT_EQ(changes, 2) << "the stored date has lost its fraction";
    // A text that is no date gives the default.
    store.Set("last", "yesterday");
    EXPECT_TRUE(last.IsDefault());
}

TEST_F(ReactivePlayerPrefTest, KeepsSpansAsDays) {
    ReactivePlayerPrefTimeSpan pause("pause", TimeSpan());
    pause.Set(TimeSpan(0, 0, 1));
    EXPECT_EQ(store.Float("pause"), 1.0f / 86400);
    // The float can't hold this fraction of a day exactly, yet the span read back has to be one
    // second to the tick.
    EXPECT_EQ(pause.Value().Ticks(), TimeSpan::TicksPerSecond);
}

} // namespace
} // namespace Korvane::Helpers
