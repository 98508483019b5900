// A smooth line through objects of the scene, its anchors: queues and walking paths are laid along one. It leaves each
// anchor in the direction that the anchor faces. A part t of the way runs from 0 to 1; each piece between two anchors
// takes an equal share of it, however long it is.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

#include <optional>
#include <string_view>
#include <vector>

namespace Core {

class Curve {
public:
    struct Point {
        Engine::Vector3 position;
        float t = 0;
    };

    std::vector<Engine::Ref<Engine::SceneObject>> anchors;

    Curve() = default;
    explicit Curve(const std::vector<Engine::SceneObject*>& anchors) : anchors(anchors.begin(), anchors.end()) {}

    // In the world. Without anchors it is the world's origin.
    Engine::Vector3 At(float t) const;
    // As seen from there.
    Engine::Vector3 At(float t, const Engine::Transform& space) const { return space.InversePoint(At(t)); }
    // On the piece between two places.
    static Engine::Vector3 At(const Engine::Transform& head, const Engine::Transform& tail, float subT);

    // Needs two anchors. Fast gives the nearer end of the nearest piece.
    Point GetNearestPoint(Engine::Vector3 worldPosition, bool fast = false) const;
    // Where the anchor of that name stands.
    std::optional<Point> TryGetNode(std::string_view nodeName) const;
    // The same; without such an anchor, the nearest point.
    Point GetNodeOrNearestPoint(std::string_view nodeName, Engine::Vector3 worldPosition, bool fast = false) const;

    static void Describe(Engine::Description<Curve>& d);

private:
    const Engine::Transform& Place(size_t anchor) const { return anchors[anchor]->World(); }
    float Share(size_t anchor) const { return float(anchor) / float(anchors.size() - 1); }
};

} // namespace Core
