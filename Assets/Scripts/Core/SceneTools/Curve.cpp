#include "Core/SceneTools/Curve.h"

#include "engine/runtime/ValueTypes.h"
#include "packages/helpers/Utils/Const.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

namespace Core {

using Engine::Transform;
using Engine::Vector3;
using Korvane::Helpers::Const::GoldenInv;

void Curve::Describe(Engine::Description<Curve>& d) {
    d.Both("anchors", &Curve::anchors);
}

Vector3 Curve::At(const Transform& head, const Transform& tail, float subT) {
    const float length = (tail.position - head.position).Length() * GoldenInv;
    const Vector3 leaving = Mix(head.position, head.Point({0, 0, length}), subT);
    const Vector3 arriving = Mix(tail.Point({0, 0, -length}), tail.position, subT);
    const float c = std::clamp(subT, 0.0f, 1.0f);
    return Mix(leaving, arriving, 3 * c * c - 2 * c * c * c);
}

Vector3 Curve::At(float t) const {
    if (anchors.empty())
        return {};
    const int last = int(anchors.size()) - 1;
    const int head = std::clamp(int(float(last) * t), 0, last);
    return At(Place(head), Place(std::min(head + 1, last)), float(last) * t - float(head));
}

Curve::Point Curve::GetNearestPoint(Vector3 worldPosition, bool fast) const {
    if (anchors.size() < 2)
        throw std::logic_error("A curve needs two anchors before it has a nearest point.");
    const auto distance = [&](Vector3 point) { return (point - worldPosition).Length(); };

    size_t nearest = 0;
    float smallest = std::numeric_limits<float>::infinity();
    for (size_t i = 0; i + 1 < anchors.size(); ++i)
        for (const float probe : {0.0f, 1 / 3.0f, 2 / 3.0f, 0.99f})
            if (const float found = distance(At(Place(i), Place(i + 1), probe)); found < smallest) {
                smallest = found;
                nearest = i;
            }
    const Transform& head = Place(nearest);
    const Transform& tail = Place(nearest + 1);
    if (fast)
        return distance(head.position) < distance(tail.position) ? Point{head.position, Share(nearest)}
                                                                 : Point{tail.position, Share(nearest + 1)};

    // Two probes move towards the nearer one, and closer together each time.
    float x = 1 / 3.0f, y = 2 / 3.0f;
    for (int step = 0; step < 8; ++step) {
        const float half = (y - x) / 2;
        if (distance(At(head, tail, x)) < distance(At(head, tail, y))) {
            y = x;
            x -= half;
        } else {
            x = y;
            y += half;
        }
    }
    const float s = (x + y) / 2;
    return {At(head, tail, s), (s + float(nearest)) / float(anchors.size() - 1)};
}

std::optional<Curve::Point> Curve::TryGetNode(std::string_view nodeName) const {
    const auto node = std::ranges::find_if(anchors, [&](const auto& anchor) { return anchor->name == nodeName; });
    if (node == anchors.end())
        return std::nullopt;
    return Point{(*node)->Position(), anchors.size() > 1 ? Share(size_t(node - anchors.begin())) : 0};
}

Curve::Point Curve::GetNodeOrNearestPoint(std::string_view nodeName, Vector3 worldPosition, bool fast) const {
    const std::optional<Point> node = TryGetNode(nodeName);
    return node ? *node : GetNearestPoint(worldPosition, fast);
}

} // namespace Core
