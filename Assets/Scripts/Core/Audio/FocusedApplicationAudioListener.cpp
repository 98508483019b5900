#include "Core/Audio/FocusedApplicationAudioListener.h"

#include "engine/device/Audio.h"
#include "engine/runtime/Program.h"

namespace Core {

using namespace Engine;

void FocusedApplicationAudioListener::OnCreate() {
    Program& program = Program::Current();
    program.OnFocus.AddListener(this, [this](bool hasFocus) { Set(isInBackground, !hasFocus); });
    program.OnPause.AddListener(this, [this](bool paused) { Set(isPaused, paused); });
}

void FocusedApplicationAudioListener::Set(bool& reason, bool value) {
    reason = value;
    Program::Part<Audio>().Mixer().SetPaused(isAudioOff || isInBackground || isPaused);
}

void FocusedApplicationAudioListener::Describe(Description<FocusedApplicationAudioListener>& d) {
    d.Bases<Component>();
}

} // namespace Core
