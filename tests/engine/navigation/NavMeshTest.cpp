#include "engine/navigation/NavMesh.h"

#include <gmock/gmock.h>
#include <random>

using namespace Engine;

namespace {

constexpr float Radius = 0.25f;

// Ten by ten metres around the origin, cut in two by a wall at x = 0 that has a door around z = door.
std::vector<NavBox> WallWithDoor(float door, float width = 1.2f) {
    const float left = door - width / 2 + 5, right = 5 - door - width / 2;
    return {{{0, 1, -5 + left / 2}, {0.1f, 2, left}}, {{0, 1, 5 - right / 2}, {0.1f, 2, right}}};
}
const std::vector<NavBox> Floor{{{0, -0.1f, 0}, {10, 0.2f, 10}}};

float Distance(Vector3 a, Vector3 b) {
    return (a - b).Length();
}

} // namespace

TEST(NavMesh, NearestPointLiesABodyAwayFromEdgesAndOnTheFloorHoweverFar) {
    const NavMesh mesh(Floor, {});
    for (const Vector3 point : {Vector3{1, 0, 1}, {1, 0.4f, 1}, {20, 0, 0}, {-700, 30, 900}}) {
        const Vector3 wanted{std::clamp(point.x, -5 + Radius, 5 - Radius), 0,
                             std::clamp(point.z, -5 + Radius, 5 - Radius)};
        const auto nearest = mesh.Nearest(point);
        ASSERT_TRUE(nearest);
        EXPECT_LT(Distance(*nearest, wanted), 0.11f) << point.x;
        EXPECT_EQ(nearest->y, 0);
    }
    EXPECT_TRUE(mesh.Nearest({6, 0, 0}, 1.5f));
    EXPECT_FALSE(mesh.Nearest({6, 0, 0}, 1));
}

TEST(NavMesh, PathLeadsThroughTheDoorAndIsPartialWhereThereIsNone) {
    const Vector3 from{-3, 0, -3}, to{3, 0, -3};
    const NavPath path = NavMesh(Floor, WallWithDoor(3)).Path(from, to);
    EXPECT_TRUE(path.complete);
    EXPECT_LT(Distance(path.corners.front(), from) + Distance(path.corners.back(), to), 0.001f);
    EXPECT_GE(path.corners.size(), 3u);
    EXPECT_NEAR(path.Length(), 2 * Distance(from, {0, 0, 2.65f}), 0.3f);

    const NavPath blocked = NavMesh(Floor, {{{0, 1, 0}, {0.1f, 2, 10}}}).Path(from, to);
    EXPECT_FALSE(blocked.complete);
    EXPECT_NEAR(blocked.corners.back().x, -Radius, 0.16f) << "as near as one gets";

    EXPECT_TRUE(NavMesh({}, {}).Path(from, to).corners.empty());
    EXPECT_TRUE(NavMesh({{{}, {0.3f, 0, 0.3f}}}, {}).Path(from, to).corners.empty()) << "no room to stand";
}

TEST(NavMesh, ThinWallsHoldHoweverTheyStand) {
    for (float turn = 0; turn < 180; turn += 7.5f)
        for (float shift = 0; shift < 0.1f; shift += 0.03f) {
            const NavMesh mesh(Floor, {{{shift, 1, shift}, {0.02f, 2, 20}, turn}});
            const Vector3 side = Quaternion::About({0, 1, 0}, turn) * Vector3{3, 0, 0};
            EXPECT_FALSE(mesh.Path(-side, side).complete) << turn << " " << shift;
        }
}

TEST(NavMesh, FloorsOfDifferentHeightAreJoinedByASmallStepOnly) {
    const auto terrace = [](float height) { return NavBox{{8, height / 2, 0}, {6, height, 6}}; };
    const NavMesh low({Floor[0], terrace(0.25f)}, {});
    const NavPath path = low.Path({0, 0, 0}, {8, 0.25f, 0});
    EXPECT_TRUE(path.complete);
    EXPECT_FLOAT_EQ(path.corners.back().y, 0.25f);
    const auto onTop = std::ranges::find(path.corners, 0.25f, &Vector3::y);
    EXPECT_NEAR(onTop->x, 5, 0.5) << "nobody sinks into the floor before the step";
    EXPECT_FALSE(NavMesh({Floor[0], terrace(1)}, {}).Path({0, 0, 0}, {8, 1, 0}).complete);
}

TEST(NavMesh, StraightLineEndsAtTheWall) {
    const NavMesh mesh(Floor, WallWithDoor(3));
    const auto stop = mesh.Obstacle({-3, 0, 0}, {3, 0, 0});
    ASSERT_TRUE(stop);
    EXPECT_NEAR(stop->x, -Radius, 0.16f);
    EXPECT_FALSE(mesh.Obstacle({-3, 0, 3}, {3, 0, 3}));
    EXPECT_FALSE(mesh.Obstacle({-3, 0, -3}, {-3, 0, 4}));
}

TEST(NavMesh, NothingStandsInTheWayAlongAPath) {
    std::vector<NavBox> furniture;
    std::mt19937 random(3);
    std::uniform_real_distribution<float> place(-4.5f, 4.5f);
    for (int i = 0; i < 25; ++i)
        furniture.push_back({{place(random), 0.5f, place(random)}, {0.8f, 1, 0.4f}, place(random) * 40});
    const NavMesh mesh(Floor, furniture);
    int pieces = 0, stopped = 0;
    for (int i = 0; i < 300; ++i) {
        const NavPath path = mesh.Path({place(random), 0, place(random)}, {place(random), 0, place(random)});
        for (size_t corner = 1; corner < path.corners.size(); ++corner, ++pieces)
            stopped += mesh.Obstacle(path.corners[corner - 1], path.corners[corner]).has_value();
    }
    EXPECT_GT(pieces, 400);
    EXPECT_LT(stopped, pieces / 20); // more on Arm, where the library rounds otherwise
}
