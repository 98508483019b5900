#include "engine/scene/Figure.h"

#include <algorithm>

namespace Engine {

Pose Figure::PoseOf(std::span<const PosedClip> clips) const {
    Pose pose;
    pose.reserve(joints.size());
    for (const Joint& joint : joints) {
        JointChange sum;
        for (const PosedClip& posed : clips) {
            JointChange change;
            if (!posed.clip->Apply(joint.name, posed.phase, change) && posed.over)
                continue;
            sum = {Mix(sum.move, change.move, posed.weight), Mix(sum.turn, change.turn, posed.weight),
                   Mix(sum.grow, change.grow, posed.weight)};
        }
        const Matrix place = joint.hanger * Matrix::Place(joint.at + sum.move, Quaternion::Turn(joint.turn + sum.turn),
                                                          joint.scale * sum.grow);
        pose.push_back(joint.parent < 0 ? place : pose[size_t(joint.parent)] * place);
    }
    return pose;
}

Bounds Figure::GetBounds() const {
    const Pose rest = PoseOf();
    Bounds bounds;
    for (const Part& part : parts) {
        const Solid& shape = part.shape;
        const float middle = (0.5f - 0.5f * float(shape.anchor)) * shape.size.y;
        const Vector3 half{shape.size.x * std::max(shape.taper.x, 1.0f) / 2, shape.size.y / 2,
                           shape.size.z * std::max(shape.taper.y, 1.0f) / 2}; // some are widest at the top
        const Matrix place = rest[size_t(part.joint)] * part.place;
        const Bounds box = place.Around({{0, middle, 0}, half});
        bounds = &part == parts.data() ? box : bounds.Joined(box);
    }
    return bounds;
}

} // namespace Engine
