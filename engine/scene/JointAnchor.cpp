#include "engine/scene/JointAnchor.h"

#include "engine/scene/ModelView.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace Engine {

// What turns the axes of the space around it into its own.
static Quaternion RotationOf(const Matrix& matrix) {
    const Vector3 x = matrix.x.Normalized(), y = matrix.y.Normalized(), z = matrix.z.Normalized();
    const auto part = [](float four, float sign) { return std::copysign(std::sqrt(std::max(four, 0.0f)) / 2, sign); };
    return {part(1 + x.x - y.y - z.z, y.z - z.y), part(1 - x.x + y.y - z.z, z.x - x.z),
            part(1 - x.x - y.y + z.z, x.y - y.x), part(1 + x.x + y.y + z.z, 1)};
}

void JointAnchor::OnLateFrame() {
    const SceneObject* const parent = Object().Parent();
    const ModelView* const view = parent ? parent->GetInParents<ModelView>() : nullptr;
    if (!view)
        return;
    const auto& joints = view->GetFigure()->joints;
    const auto found = std::ranges::find(joints, joint, &Figure::Joint::name);
    if (found == joints.end())
        return;
    const Matrix at = view->CurrentPose()[size_t(found - joints.begin())];
    const Transform place{at.at, RotationOf(at), {at.x.Length(), at.y.Length(), at.z.Length()}};
    Object().SetWorld(view->Object().World() * place);
}

void JointAnchor::Describe(Description<JointAnchor>& d) {
    d.Bases<Component>();
    d.Authored<&JointAnchor::joint>();
}

} // namespace Engine
