#include "engine/scene/Figure.h"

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

} // namespace Engine
