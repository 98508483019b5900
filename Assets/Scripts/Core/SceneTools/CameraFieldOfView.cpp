#include "Core/SceneTools/CameraFieldOfView.h"

#include "Core/SceneTools/CameraObservableAspect.h"
#include "engine/device/Screen.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Camera.h"

#include <algorithm>

namespace Core {

void CameraFieldOfView::OnEnable() {
    if (auto* const observed = Object().Get<CameraObservableAspect>())
        observed->Aspect().OnChanged.AddListener(this, &CameraFieldOfView::Apply);
    Apply();
}

void CameraFieldOfView::OnDisable() {
    if (auto* const observed = Object().Get<CameraObservableAspect>())
        observed->Aspect().OnChanged.RemoveListeners(this);
}

void CameraFieldOfView::SetSize(float newSize) {
    size = newSize;
    Apply();
}

void CameraFieldOfView::Apply() {
    auto* const camera = Object().Get<Engine::Camera>();
    if (!camera)
        return;
    const float byWidth = size / camera->Aspect(Engine::Program::Part<Engine::Screen>().Size());
    switch (constraint) {
    case Constraint::Horizontal:
        camera->size = byWidth;
        break;
    case Constraint::Vertical:
        camera->size = size;
        break;
    case Constraint::Fit:
        camera->size = std::max(byWidth, size);
        break;
    case Constraint::Envelope:
        camera->size = std::min(byWidth, size);
        break;
    }
}

void CameraFieldOfView::Describe(Engine::Description<CameraFieldOfView>& d) {
    d.Bases<Component>();
    d.Authored<&CameraFieldOfView::constraint, &CameraFieldOfView::size>();
}

} // namespace Core
