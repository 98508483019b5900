// The scene as the sun sees it: whatever lies behind something else, seen from there, lies in its shadow.
#pragma once

#include "engine/render/GlObjects.h"
#include "engine/render/StillScene.h"

#include <functional>

namespace Engine {

// Where the sun looks from: what a place's share of its picture is, along the width, the height, and away from it.
struct SunView {
    SunView() = default;
    // Sees all of this land, which is given along the picture's directions: right, up, away.
    SunView(const Span& land, Vector3 toSun);
    // The part of its picture in which something lies, with soft edges.
    Rect PartAt(const Bounds& box) const;

    Vector3 axes[3];
    float starts[3] = {};
};

class ShadowMap {
public:
    static constexpr int Width = 1024, Height = 1536;
    static constexpr Rect All{0, 0, 1, 1};

    ShadowMap();
    GLuint Texture() const { return texture; }
    void Clear() const;
    // Adds what is drawn in a part of it, which is given in shares. The map's edge stays clear: all that lies beyond
    // the map reads what stands there.
    void Add(const Rect& part, const std::function<void()>& draw) const;
    // The same after clearing that part.
    void Replace(const Rect& part, const std::function<void()>& draw) const;

private:
    GlTexture texture;
    GlFramebuffer target;
};

} // namespace Engine
