// An outline with eight sides around some places of the picture, in metres. Four of them run along the picture, four as
// the world's axes do on the ground: boxes fit in closely.
#pragma once

#include "engine/scene/CameraView.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace Engine {

class Outline {
public:
    void Add(Vector2 p) {
        p.x *= Slope;
        const float along[] = {p.x, p.y, p.x + p.y, p.x - p.y};
        for (size_t i = 0; i < 4; ++i) {
            least[i] = std::min(least[i], along[i]);
            most[i] = std::max(most[i], along[i]);
        }
    }
    Rect Area() const { return {least[0] / Slope, least[1], (most[0] - least[0]) / Slope, most[1] - least[1]}; }
    // From the left to the right where it is so high up; nothing when the first is greater.
    std::pair<float, float> Between(float low, float high) const {
        return {std::max({least[0], least[2] - high, least[3] + low}) / Slope,
                std::min({most[0], most[2] - low, most[3] + high}) / Slope};
    }
    void AddTriangles(std::vector<Vector2>& to) const {
        const auto [left, low, leastSum, leastOff] = least;
        const auto [right, high, mostSum, mostOff] = most;
        Vector2 corners[] = {{right, right - mostOff}, {right, mostSum - right}, {mostSum - high, high},
                             {leastOff + high, high},  {left, left - leastOff},  {left, leastSum - left},
                             {leastSum - low, low},    {mostOff + low, low}};
        for (Vector2& corner : corners)
            corner.x /= Slope;
        for (size_t i = 2; i < std::size(corners); ++i)
            to.insert(to.end(), {corners[0], corners[i - 1], corners[i]});
    }

private:
    static constexpr float Slope = CameraView::Sine; // of the world's axes in the picture

    float least[4]{1e9f, 1e9f, 1e9f, 1e9f}, most[4]{-1e9f, -1e9f, -1e9f, -1e9f};
};

} // namespace Engine
