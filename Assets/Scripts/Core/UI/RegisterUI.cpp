#include "Core/UI/RegisterUI.h"

#include "Core/Audio/AudioController.h"
#include "Core/Audio/FocusedApplicationAudioListener.h"
#include "Core/Audio/SoundBehaviour.h"
#include "Core/Modals/CanvasModal.h"
#include "Core/Modals/ModalsInfo.h"
#include "Core/Modals/ShowModalButton.h"

namespace Core {

using Engine::Class;
using Engine::Operations;

void RegisterUI() {
    Class::Register<ModalsInfo, CanvasModal, ShowModalButton>();
    Class::Register<AudioController, SoundBehaviour, FocusedApplicationAudioListener>();
    Operations::Register("Hide", &CanvasModal::Hide);
}

} // namespace Core
