// A plain rectangle with round corners, made of triangles, so that effects can bend it and colour it in between.
#pragma once

#include "engine/canvas/Graphic.h"

#include <array>

namespace Core {

class RoundedRect : public Engine::Graphic {
public:
    // Whether one radius counts for all corners.
    bool IsSameRadius() const { return radius.size() == 1; }
    void SetRadius(float commonRadius);
    void SetRadius(float rightTop, float leftTop, float leftBottom, float rightBottom);
    // Whether the round edges fade out over a pixel.
    bool SmoothEdge() const { return smoothEdge; }
    void SetSmoothEdge(bool smooth);

    static void Describe(Engine::Description<RoundedRect>& d);

protected:
    void Draw(Engine::Mesh& mesh, Engine::Vector2 size, float pixels) override;

private:
    // Of the corners from the upper right one on, against the clock; a single one counts for all.
    std::vector<float> radius;
    bool smoothEdge = true;
};

} // namespace Core
