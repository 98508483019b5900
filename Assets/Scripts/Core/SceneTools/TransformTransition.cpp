#include "Core/SceneTools/TransformTransition.h"

#include "packages/helpers/Utils/Const.h"

namespace Core {

using namespace Engine;

TransformTransition::TransformTransition(SceneObject& child, SceneObject& target,
                                         std::function<Vector3(float)> position, std::function<float(float)> ease)
    : child(&child), source(child.Parent()), target(&target), initialLocalPosition(child.LocalPosition()),
      position(std::move(position)), ease(std::move(ease)) {}

void TransformTransition::Apply(float t) const {
    if (!child || !source || !target)
        return;
    // The start moves with what the object stood on.
    const Vector3 from = source->World().Point(initialLocalPosition);
    child->SetPosition(Mix(from, target->Position(), ease(t)) + source->World().Direction(position(t)));
    if (t > 1 - Korvane::Helpers::Const::Tiny && child->Parent() != target.Get())
        child->SetParent(*target);
}

} // namespace Core
