// Leads an object from where it stands to another one, and hands it over to that one at the end.
#pragma once

#include "engine/scene/References.h"

#include <functional>

namespace Core {

class TransformTransition {
public:
    // The ease says how far along it is, the position how far beside the straight way, both at a part of the time.
    TransformTransition(Engine::SceneObject& child, Engine::SceneObject& target,
                        std::function<Engine::Vector3(float)> position, std::function<float(float)> ease);

    // At 1 the object has arrived and stands on the target. Does nothing once one of the objects is gone.
    void Apply(float t) const;

private:
    Engine::Ref<Engine::SceneObject> child, source, target;
    Engine::Vector3 initialLocalPosition;
    std::function<Engine::Vector3(float)> position;
    std::function<float(float)> ease;
};

} // namespace Core
