/*
 * Turns an object according to how far it stands along an axis, as a wheel turns with the way it
 * has rolled. Both axes are normalized on enabling, and the angle is worked out afresh in each
 * frame.
 */
#include "Core/Utils/RotationFromPosition.h"

namespace Core {

void RotationFromPosition::OnEnable() {
    rotationAxis = rotationAxis.Normalized();
    // A longer axis would stretch the projected distance and with it the angle.
    projectionAxis = projectionAxis.Normalized();
}

void RotationFromPosition::OnFrame() {
    const Engine::Vector3 position = projectionLocal ? Object().LocalPosition() : Object().Position();
    // Distance over radius is an angle in radians: 3 along the axis with a radius of 1.5 gives 2.
    // The offset counts in half turns, and the radius must not be zero.
    const float angle = Dot(position, projectionAxis) / radius + offset * Engine::Pi;
    const auto rotation = Engine::Quaternion::About(rotationAxis, (invert ? angle : -angle) / Engine::Radians);
    if (rotationLocal)
        Object().SetLocalRotation(rotation);
    else
        Object().SetRotation(rotation);
}

void RotationFromPosition::Describe(Engine::Description<RotationFromPosition>& d) {
    d.Bases<Component>();
    d.Authored("rotationLocal", &RotationFromPosition::rotationLocal);
    d.Authored("rotationAxis", &RotationFromPosition::rotationAxis);
    d.Authored("projectionLocal", &RotationFromPosition::projectionLocal);
    d.Authored("projectionAxis", &RotationFromPosition::projectionAxis);
    d.Authored("radius", &RotationFromPosition::radius);
    d.Authored("offset", &RotationFromPosition::offset);
    d.Authored("invert", &RotationFromPosition::invert);
}

} // namespace Core
