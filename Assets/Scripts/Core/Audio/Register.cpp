#include "Core/Audio/AudioController.h"
#include "Core/Audio/FocusedApplicationAudioListener.h"
#include "Core/Audio/SoundBehaviour.h"
#include "engine/scene/Operations.h"

namespace Core {

using Engine::Class;
using Engine::Operations;

void RegisterAudio() {
    Class::Register<AudioController, SoundBehaviour, FocusedApplicationAudioListener>();
    Operations::Register("SetAudioOn", &FocusedApplicationAudioListener::SetAudioOn);
    Operations::Register("SetAudioOff", &FocusedApplicationAudioListener::SetAudioOff);
}

} // namespace Core
