#include "Core/SceneTools/BehaviourEvents.h"
#include "Core/SceneTools/CameraFieldOfView.h"
#include "Core/SceneTools/CameraObservableAspect.h"
#include "Core/SceneTools/DelayedInvoke.h"
#include "Core/SceneTools/RotationFromPosition.h"

namespace Core {

using Engine::Class;

void RegisterSceneTools() {
    Class::Register<BehaviourEvents, DelayedInvoke, RotationFromPosition, CameraObservableAspect, CameraFieldOfView>();
}

} // namespace Core
