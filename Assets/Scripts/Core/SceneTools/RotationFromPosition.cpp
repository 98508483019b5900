#include "Core/SceneTools/RotationFromPosition.h"

namespace Core {

void RotationFromPosition::OnEnable() {
    rotationAxis = rotationAxis.Normalized();
    projectionAxis = projectionAxis.Normalized();
}

void RotationFromPosition::OnFrame() {
    const Engine::Vector3 position = projectionLocal ? Object().LocalPosition() : Object().Position();
    const float angle = Dot(position, projectionAxis) / radius + offset * Engine::Pi;
    const auto rotation = Engine::Quaternion::About(rotationAxis, (invert ? angle : -angle) / Engine::Radians);
    if (rotationLocal)
        Object().SetLocalRotation(rotation);
    else
        Object().SetRotation(rotation);
}

void RotationFromPosition::Describe(Engine::Description<RotationFromPosition>& d) {
    d.Bases<Component>();
    d.Authored<&RotationFromPosition::rotationLocal, &RotationFromPosition::rotationAxis,
               &RotationFromPosition::projectionLocal, &RotationFromPosition::projectionAxis,
               &RotationFromPosition::radius, &RotationFromPosition::offset, &RotationFromPosition::invert>();
}

} // namespace Core
