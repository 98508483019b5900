#include "Core/SceneTools/CameraObservableAspect.h"

#include "engine/device/Screen.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Camera.h"
#include "packages/helpers/Utils/Const.h"

#include <cmath>

namespace Core {

void CameraObservableAspect::OnEnable() {
    camera = Object().Get<Engine::Camera>();
}

void CameraObservableAspect::OnLateFrame() {
    if (!camera)
        return;
    const float now = camera->Aspect(Engine::Program::Part<Engine::Screen>().Size());
    if (std::abs(now - aspect) > Korvane::Helpers::Const::Tiny)
        aspect.Set(now);
}

void CameraObservableAspect::Describe(Engine::Description<CameraObservableAspect>& d) {
    d.Bases<Component>();
}

} // namespace Core
