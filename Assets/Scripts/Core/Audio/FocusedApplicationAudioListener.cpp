#include "Core/Audio/FocusedApplicationAudioListener.h"

#include "Core/Ads/AdsController.h"
#include "engine/device/Audio.h"
#include "engine/runtime/Program.h"

namespace Core {

using namespace Engine;

constexpr double SecondsOfInterstitial = 5;

void FocusedApplicationAudioListener::OnCreate() {
    Program& program = Program::Current();
    program.OnFocus.AddListener(this, [this](bool hasFocus) { Set(isInBackground, !hasFocus); });
    program.OnPause.AddListener(this, [this](bool paused) { Set(isPaused, paused); });
}

// The advertisements belong to the game's logic, which comes to life later than this.
Task<> FocusedApplicationAudioListener::ListenToAds() {
    co_await Until([this] { return ads != nullptr; });
    ads->OnInterstitialWillShow.AddListener(this, [this] { StaySilent(SecondsOfInterstitial).Forget(); });
    ads->OnRewardedVideoWillShow.AddListener(this, &FocusedApplicationAudioListener::SetAudioOff);
    ads->OnRewardedVideoShowed.AddListener(this, &FocusedApplicationAudioListener::SetAudioOn);
}

Task<> FocusedApplicationAudioListener::StaySilent(double seconds) {
    SetAudioOff();
    co_await Delay(seconds);
    SetAudioOn();
}

void FocusedApplicationAudioListener::Set(bool& reason, bool value) {
    reason = value;
    Program::Part<Audio>().Mixer().SetPaused(isAudioOff || isInBackground || isPaused);
}

void FocusedApplicationAudioListener::Describe(Description<FocusedApplicationAudioListener>& d) {
    d.Bases<Component>();
    d.Injected(&FocusedApplicationAudioListener::ads, false);
}

} // namespace Core
