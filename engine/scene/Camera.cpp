#include "engine/scene/Camera.h"

namespace Engine {

void Camera::OnCreate() {
    Object().SetRotation(CameraView::Rotation());
}

CameraView Camera::View(Vector2 pixels) const {
    const Rect picture = Picture(pixels);
    CameraView view{Object().Position(), 2 * size * pixels.x / picture.height, pixels};
    const Vector2 aside = (pixels / 2 - picture.Center()) / view.PixelsPerMeter();
    view.center += CameraView::Right * aside.x - CameraView::Up * aside.y;
    return view;
}

Rect Camera::Picture(Vector2 pixels) const {
    return viewport.width > 0 && viewport.height > 0 ? viewport : Rect{0, 0, pixels.x, pixels.y};
}

void Camera::Describe(Description<Camera>& d) {
    d.Bases<Component>();
    d.Authored<&Camera::size>();
}

} // namespace Engine
