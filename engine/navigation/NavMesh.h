// Where one can walk: a mesh baked from floors and the obstacles that stand on them. Answers what units ask before
// they set out: the nearest free point, the way there, and what a straight line runs into.
#pragma once

#include "engine/runtime/Geometry.h"

#include <limits>
#include <memory>
#include <optional>
#include <vector>

namespace Engine {

template <class T>
class Description;

// A box in the scene, turned by an angle in degrees about the vertical axis through its centre.
struct NavBox {
    Vector3 center, size;
    float turn = 0;

    static void Describe(Description<NavBox>& d);
};

struct NavPath {
    std::vector<Vector3> corners; // start and end included; empty when there is no floor at all
    bool complete = false;        // false: it only leads as near to the destination as one can get

    float Length() const;
};

class NavMesh {
public:
    // One walks on top of the floors and keeps a body's radius away from their edges and from obstacles. Openings
    // between obstacles should be 0.5 m wider than the body.
    NavMesh(const std::vector<NavBox>& floors, const std::vector<NavBox>& obstacles, float radius = 0.25f);
    ~NavMesh();

    // The nearest point one can stand on, if there is one within the distance.
    std::optional<Vector3> Nearest(Vector3 point, float distance = std::numeric_limits<float>::infinity()) const;

    // Points off the mesh count as the mesh points nearest to them.
    NavPath Path(Vector3 from, Vector3 to) const;

    // How far one gets on the straight line: the point where something is in the way, or none when nothing is.
    std::optional<Vector3> Obstacle(Vector3 from, Vector3 to) const;

private:
    struct Detour;
    float FloorHeight(Vector3 meshPoint) const;
    // Goes on to the next corner, with others between them where the floor rises or falls.
    void AddSlope(std::vector<Vector3>& corners, Vector3 to) const;

    std::vector<NavBox> floors;
    std::unique_ptr<Detour> detour; // none when nothing can be walked on
};

} // namespace Engine
