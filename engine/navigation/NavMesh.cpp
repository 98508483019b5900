/*
 * Bakes boxes into a walkable mesh with Recast and answers questions about it with Detour. The
 * constructor draws the floors into a grid of cells, cuts out the obstacles, shrinks the rest by
 * the body's radius and turns it into polygons. Queries first move their points onto the nearest
 * polygon; nearest points and path corners get the floor's own height back at the end, since the
 * mesh is only as exact as its cells. Where nothing can be walked on, `detour` stays empty and so
 * do the answers.
 */
#include "engine/navigation/NavMesh.h"

#include <DetourNavMesh.h>
#include <DetourNavMeshBuilder.h>
#include <DetourNavMeshQuery.h>
#include <Recast.h>
#include <array>
#include <stdexcept>
#include <utility>

namespace Engine {

namespace {

constexpr float CellSize = 0.1f;
constexpr float BodyHeight = 1.6f;
constexpr float StepHeight = 0.4f;
// Islands smaller than this many cells can't be entered and would only attract those who look for the nearest point.
constexpr int SmallestIsland = 25;
// Counts polygons, not corners. A way through more of them is cut off there and reported as
// incomplete.
constexpr int LongestPath = 1024;

Vector3 Turned(Vector3 offset, float degrees) {
    return Quaternion::About({0, 1, 0}, degrees) * offset;
}

// The corners of a box's outline at a height, in the order that makes a face that looks up.
std::array<Vector3, 4> Outline(const NavBox& box, float height, float smallestSide = 0) {
    const float x = std::max(box.size.x, smallestSide) / 2, z = std::max(box.size.z, smallestSide) / 2;
    std::array<Vector3, 4> corners{{{-x, 0, -z}, {-x, 0, z}, {x, 0, z}, {x, 0, -z}}};
    for (Vector3& corner : corners) {
        corner = box.center + Turned(corner, box.turn);
        corner.y = height;
    }
    return corners;
}

float Top(const NavBox& box) {
    return box.center.y + box.size.y / 2;
}
float Bottom(const NavBox& box) {
    return box.center.y - box.size.y / 2;
}

// The library's objects come with their own way of being freed.
template <class T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

void Check(bool done) {
    if (!done)
        throw std::runtime_error("The navigation mesh can't be baked: the scene is too large for it.");
}

} // namespace

float NavPath::Length() const {
    float length = 0;
    for (size_t i = 1; i < corners.size(); ++i)
        length += (corners[i] - corners[i - 1]).Length();
    return length;
}

struct NavMesh::Detour {
    struct Place {
        dtPolyRef polygon = 0;
        Vector3 point;
    };

    explicit Detour(const rcPolyMesh& polygons, float radius) {
        dtNavMeshCreateParams parts{};
        parts.verts = polygons.verts;
        parts.vertCount = polygons.nverts;
        parts.polys = polygons.polys;
        parts.polyFlags = polygons.flags;
        parts.polyAreas = polygons.areas;
        parts.polyCount = polygons.npolys;
        parts.nvp = polygons.nvp;
        std::copy_n(polygons.bmin, 3, parts.bmin);
        std::copy_n(polygons.bmax, 3, parts.bmax);
        parts.walkableHeight = BodyHeight;
        parts.walkableRadius = radius;
        parts.walkableClimb = StepHeight;
        parts.cs = polygons.cs;
        parts.ch = polygons.ch;
        parts.buildBvTree = true;
        unsigned char* data = nullptr;
        int size = 0;
        Check(dtCreateNavMeshData(&parts, &data, &size));
        // The library allocated the data; with DT_TILE_FREE_DATA the mesh takes it over and frees
        // it.
        Check(dtStatusSucceed(mesh->init(data, size, DT_TILE_FREE_DATA)));
        Check(dtStatusSucceed(query->init(mesh.get(), 2048)));
    }

    // Searches a small box first and then ever larger ones: near points cost next to nothing.
    Place Nearest(Vector3 point) const {
        // The box reaches 0.5, 4, 32, 256, 2048 and at last 16384 m to each side; beyond that
        // nothing counts as found.
        for (float reach = 0.5f; reach < 1e5f; reach *= 8) {
            Place place = NearestWithin(point, reach);
            if (!place.polygon)
                continue;
            // In the corners of the box lie points farther away than some outside it.
            const float distance = (place.point - point).Length();
            // Say the box of 0.5 m gives a point 0.7 m away: one straight ahead at 0.6 m would
            // have been missed, so 0.7 m is searched as well.
            return distance > reach ? NearestWithin(point, distance) : place;
        }
        return {};
    }

    Place NearestWithin(Vector3 point, float reach) const {
        const float extents[] = {reach, reach, reach};
        Place place;
        query->findNearestPoly(&point.x, extents, &filter, &place.polygon, &place.point.x);
        return place;
    }

    Owned<dtNavMesh> mesh{dtAllocNavMesh(), dtFreeNavMesh};
    Owned<dtNavMeshQuery> query{dtAllocNavMeshQuery(), dtFreeNavMeshQuery};
    dtQueryFilter filter;
};

NavMesh::NavMesh(const std::vector<NavBox>& floors, const std::vector<NavBox>& obstacles, float radius)
    : floors(floors) {
    if (floors.empty())
        return;
    // Only the floors decide how large the grid is; obstacles beyond it have nothing to cut.
    Vector3 least = floors[0].center, most = least;
    for (const NavBox& floor : floors)
        for (const Vector3 corner : Outline(floor, Top(floor))) {
            least = {std::min(least.x, corner.x), std::min(least.y, corner.y), std::min(least.z, corner.z)};
            most = {std::max(most.x, corner.x), std::max(most.y, corner.y), std::max(most.z, corner.z)};
        }
    most.y += BodyHeight;

    rcContext context(false);
    int width = 0, depth = 0;
    rcCalcGridSize(&least.x, &most.x, CellSize, &width, &depth);
    const Owned<rcHeightfield> field(rcAllocHeightfield(), rcFreeHeightField);
    Check(rcCreateHeightfield(&context, *field, width, depth, &least.x, &most.x, CellSize, CellSize));
    for (const NavBox& floor : floors) {
        const auto corners = Outline(floor, Top(floor));
        const int triangles[] = {0, 1, 2, 0, 2, 3};
        const unsigned char areas[] = {RC_WALKABLE_AREA, RC_WALKABLE_AREA};
        Check(rcRasterizeTriangles(&context, &corners[0].x, 4, triangles, areas, 2, *field));
    }

    const Owned<rcCompactHeightfield> cells(rcAllocCompactHeightfield(), rcFreeCompactHeightfield);
    Check(rcBuildCompactHeightfield(&context, int(BodyHeight / CellSize), int(StepHeight / CellSize), *field, *cells));
    for (const NavBox& obstacle : obstacles) {
        // What is thinner than a cell and a half would leak.
        const auto corners = Outline(obstacle, 0, CellSize * 1.5f);
        // The floor's cells lie up to a cell above it, so even a flat obstacle must reach higher
        // than that to take them out.
        const float top = std::max(Top(obstacle), Bottom(obstacle) + CellSize * 1.5f);
        rcMarkConvexPolyArea(&context, &corners[0].x, 4, Bottom(obstacle) - CellSize / 2, top, RC_NULL_AREA, *cells);
    }
    // Must come after the obstacles are marked, or no distance would be kept from them. Rounded
    // up: a radius of 0.25 m is 2.5 cells and takes away 3.
    Check(rcErodeWalkableArea(&context, int(std::ceil(radius / CellSize)), *cells));
    Check(rcBuildDistanceField(&context, *cells));
    Check(rcBuildRegions(&context, *cells, 0, SmallestIsland, SmallestIsland));

    const Owned<rcContourSet> contours(rcAllocContourSet(), rcFreeContourSet);
    Check(rcBuildContours(&context, *cells, 1, 0, *contours));
    const Owned<rcPolyMesh> polygons(rcAllocPolyMesh(), rcFreePolyMesh);
    // Obstacles may cover the whole floor. That is no failure, but Detour refuses a mesh without
    // polygons, so it ends here.
    if (contours->nconts == 0)
        return;
    Check(rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *polygons));
    std::fill_n(polygons->flags, polygons->npolys, 1); // the query filter lets none through that has no flag
    detour = std::make_unique<Detour>(*polygons, radius);
}

NavMesh::~NavMesh() = default;

// Finds the floor under a mesh point: the one with the nearest top, less than 0.4 m off, whose
// outline holds the point. A mesh point at 0.1 m over a floor at 0.02 m gives 0.02. Where no floor
// fits, the lowered height itself is the answer.
float NavMesh::FloorHeight(Vector3 meshPoint) const {
    const float height = meshPoint.y - CellSize; // the mesh lies one cell above the floor, give or take
    float best = height, smallest = StepHeight;
    for (const NavBox& floor : floors) {
        const float difference = std::abs(Top(floor) - height);
        if (difference >= smallest)
            continue;
        const Vector3 inside = Turned(meshPoint - floor.center, -floor.turn);
        if (std::abs(inside.x) > floor.size.x / 2 || std::abs(inside.z) > floor.size.z / 2)
            continue;
        smallest = difference;
        best = Top(floor);
    }
    return best;
}

std::optional<Vector3> NavMesh::Nearest(Vector3 point, float distance) const {
    if (!detour)
        return {};
    auto [polygon, nearest] = detour->Nearest(point);
    nearest.y = FloorHeight(nearest);
    if (!polygon || (nearest - point).Length() > distance)
        return {};
    return nearest;
}

NavPath NavMesh::Path(Vector3 from, Vector3 to) const {
    NavPath path;
    if (!detour)
        return path;
    const auto start = detour->Nearest(from);
    auto end = detour->Nearest(to);
    if (!start.polygon || !end.polygon)
        return path;

    std::array<dtPolyRef, LongestPath> polygons;
    int count = 0;
    detour->query->findPath(start.polygon, end.polygon, &start.point.x, &end.point.x, &detour->filter, polygons.data(),
                            &count, LongestPath);
    if (count == 0)
        return path;
    // When the end can't be reached, findPath leads to the polygon nearest to it, which then isn't
    // the end's own.
    path.complete = polygons[size_t(count) - 1] == end.polygon;
    if (!path.complete) {
        // A copy, because the call writes its result into `end.point` while it still needs what
        // was wanted.
        const Vector3 wanted = end.point;
        detour->query->closestPointOnPoly(polygons[size_t(count) - 1], &wanted.x, &end.point.x, nullptr);
    }
    path.corners.resize(size_t(count) + 1); // at most one corner a polygon, and the end
    int corners = 0;
    detour->query->findStraightPath(&start.point.x, &end.point.x, polygons.data(), count, &path.corners[0].x, nullptr,
                                    nullptr, &corners, int(path.corners.size()));
    path.corners.resize(size_t(corners));
    // The raw corners are moved out and the list fills anew. Each is set on the floor first, since
    // AddSlope compares floor heights.
    for (Vector3& corner : std::exchange(path.corners, {})) {
        corner.y = FloorHeight(corner);
        AddSlope(path.corners, corner);
    }
    return path;
}

// Halves a piece of the way until it is level within 5 cm or at most 0.5 m long. Take 4 m with a
// step of 0.3 m up at 3.9 m: the corners lie at 0, 2, 3, 3.5, 3.75 and 4 m. The first half goes in
// before the second, which starts from the last corner in the list.
void NavMesh::AddSlope(std::vector<Vector3>& corners, Vector3 to) const {
    constexpr float Level = 0.05f, Steepest = 0.5f; // metres up or down, metres of way
    if (!corners.empty() && std::abs(to.y - corners.back().y) > Level && (to - corners.back()).Length() > Steepest) {
        Vector3 middle = Mix(corners.back(), to, 0.5f);
        // FloorHeight takes a cell off, so one is added to a point that already lies at floor
        // height.
        middle.y = FloorHeight(middle + Vector3{0, CellSize, 0});
        AddSlope(corners, middle);
        AddSlope(corners, to);
    } else {
        corners.push_back(to);
    }
}

std::optional<Vector3> NavMesh::Obstacle(Vector3 from, Vector3 to) const {
    if (!detour)
        return {};
    // The start is moved onto the mesh, the end isn't. Gives the share of the way that is free, or
    // a huge number when the ray gets to the end.
    const auto cast = [&](Vector3 shift) {
        const auto start = detour->Nearest(from + shift);
        const Vector3 end = to + shift;
        float share = 0;
        Vector3 normal;
        int count = 0;
        detour->query->raycast(start.polygon, &start.point.x, &end.x, &detour->filter, &share, &normal.x, nullptr,
                               &count, 0);
        return share;
    };
    float share = cast({});
    if (share <= 1) {
        // Paths run along the mesh's corners, and a ray along a corner is often stopped by nothing at all.
        const Vector3 side = Vector3{to.z - from.z, 0, from.x - to.x}.Normalized() * 0.01f;
        // Tries again 1 cm to either side and lets the farthest ray count: 0.2, 0.2 and 0.6 give
        // 0.6, and a single free ray makes the way free.
        share = std::max({share, cast(side), cast(-side)});
    }
    if (share > 1)
        return {};
    // Measured on the line that was asked for, so the height lies between those of its ends and
    // isn't the floor's.
    return Mix(from, to, share);
}

} // namespace Engine
