#include "engine/scene/Camera.h"

namespace Engine {

void Camera::OnCreate() {
    Object().SetRotation(CameraView::Rotation());
}

CameraView Camera::View(Vector2 pixels) const {
    return {Object().Position(), 2 * size * pixels.x / pixels.y, pixels};
}

void Camera::Describe(Description<Camera>& d) {
    d.Bases<Component>();
    d.Authored("size", &Camera::size);
}

} // namespace Engine
