// All is silent while the game isn't in front, while it is paused, and while an advertisement plays.
#pragma once

#include "engine/scene/Component.h"

namespace Core {

class AdsController;

class FocusedApplicationAudioListener : public Engine::Component {
public:
    // What an advertisement asks for. After it, sounds come back only when the player is here to hear them.
    void SetAudioOn() { Set(isAudioOff, false); }
    void SetAudioOff() { Set(isAudioOff, true); }

    static void Describe(Engine::Description<FocusedApplicationAudioListener>& d);

protected:
    void OnCreate() override;
    void OnStart() override { ListenToAds().Forget(); }

private:
    void Set(bool& reason, bool value);
    Engine::Task<> ListenToAds();
    Engine::Task<> StaySilent(double seconds);

    AdsController* ads = nullptr;
    bool isAudioOff = false, isInBackground = false, isPaused = false;
};

} // namespace Core
