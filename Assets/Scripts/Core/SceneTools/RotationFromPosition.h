// Lets an object roll by just as much as it moves: the wheels of a cart.
#pragma once

#include "engine/scene/Component.h"

namespace Core {

class RotationFromPosition final : public Engine::Component {
public:
    static void Describe(Engine::Description<RotationFromPosition>& d);

protected:
    void OnEnable() override;
    void OnFrame() override;

private:
    // Within the parent, or else in the world.
    bool rotationLocal = false, projectionLocal = false;
    Engine::Vector3 rotationAxis{0, 0, 1};   // about which it turns
    Engine::Vector3 projectionAxis{1, 0, 0}; // along which its way counts
    float radius = 1;
    float offset = 0; // half turns from the start
    bool invert = false;
};

} // namespace Core
