/*
 * Enters the windows, sounds and controls of Core into the class registry, and then gives three of
 * their methods names as operations. Classes and operations go into separate registries: the first
 * takes types, the second takes a string and a pointer to a method. Nothing is created here.
 */
#include "Core/UI/RegisterUI.h"

#include "Core/Audio/AudioController.h"
#include "Core/Audio/FocusedApplicationAudioListener.h"
#include "Core/Audio/SoundBehaviour.h"
#include "Core/Device/DisplayInitializer.h"
#include "Core/Modals/CanvasModal.h"
#include "Core/Modals/ModalsInfo.h"
#include "Core/Modals/ShowModalButton.h"
#include "Core/UI/Effects/AdvancedOutline.h"
#include "Core/UI/Effects/Distortion.h"
#include "Core/UI/Effects/Gradient.h"
#include "Core/UI/Effects/RoundedRect.h"
#include "Core/UI/HoldableButton.h"
#include "Core/UI/Layout/ContentSizeFitterSmoothed.h"
#include "Core/UI/Layout/ObscureRect.h"
#include "Core/UI/Layout/RadialLayout.h"
#include "Core/UI/Layout/RectTransformNotchAdapter.h"
#include "Core/UI/Layout/RectTransformSafeAreaAdapter.h"
#include "Core/UI/Layout/WorldAnchor.h"
#include "Core/UI/PlayerPrefsToggle.h"
#include "Core/UI/ProgressBar.h"
#include "Core/UI/RandomSpriteImage.h"
#include "Core/UI/Switch.h"
#include "Core/UI/UIInvariantScale.h"

namespace Core {

using Engine::Class;
using Engine::Operations;

void RegisterUI() {
    // The grouping by subject is for the reader only; each call takes a list of types of whatever
    // length.
    Class::Register<ModalsInfo, CanvasModal, ShowModalButton>();
    Class::Register<AudioController, SoundBehaviour, FocusedApplicationAudioListener>();
    Class::Register<HoldableButton, Switch, PlayerPrefsToggle, ProgressBar>();
    Class::Register<Gradient, AdvancedOutline, Distortion, RoundedRect>();
    Class::Register<ContentSizeFitterSmoothed, RadialLayout, WorldAnchor, ObscureRect, RectTransformSafeAreaAdapter,
                    RectTransformNotchAdapter>();
    Class::Register<DisplayInitializer, RandomSpriteImage, UIInvariantScale, UIInvariantScaleOnStart>();
    // An operation is known by its string, not by the name of the method. The method can be
    // renamed freely, but whatever refers to the string has to change along with it.
    Operations::Register("Hide", &CanvasModal::Hide);
    Operations::Register("SetAudioOn", &FocusedApplicationAudioListener::SetAudioOn);
    Operations::Register("SetAudioOff", &FocusedApplicationAudioListener::SetAudioOff);
}

} // namespace Core
