// What all shaders of one picture know: from where the scene is seen, its light and the heights of its land.
#pragma once

#include "engine/render/HeightMap.h"
#include "engine/render/Sunshine.h"

namespace Engine {

// Numbers as the shaders take them.
struct Four {
    Four() = default;
    Four(Vector3 v, float w = 0) : x(v.x), y(v.y), z(v.z), w(w) {}
    Four(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}
    Four operator*(float f) const { return {x * f, y * f, z * f, w * f}; }
    float x = 0, y = 0, z = 0, w = 0;
};

class SceneFrame {
public:
    SceneFrame();
    void Set(const CameraView& view, const Sunshine& sunshine, const HeightMap& heights, float seconds);

    // Lets the shaders of a program know it, and tells them which textures they find where.
    static void Connect(const GlProgram& program);

private:
    GlBuffer record;
};

} // namespace Engine
