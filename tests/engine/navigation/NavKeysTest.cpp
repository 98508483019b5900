#include "engine/navigation/Navigation.h"
#include "engine/navigation/RegisterNavigation.h"
#include "engine/runtime/Program.h"
#include "engine/scene/ObjectKeys.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(NavKeys, FloorsAndObstaclesStandWhereTheirObjectDoes) {
    Program program;
    RegisterNavigation();
    SceneObject& room = Scenes::Current().Add("Test").Root().AddChild("Room");
    room.SetActive(false);
    room.SetLocal({{10, 1, 0}, Quaternion::Turn({0, 90, 0}), {1, 1, 1}});
    ObjectKeys::Apply(room, "floor", Json::Parse("[4, 8]"));
    ObjectKeys::Apply(room.AddChild("Wall"), "obstacle", Json::Parse("[4, 0.2]"));
    room.SetActive(true);
    const NavMesh& mesh = Navigation::Current().Mesh();
    EXPECT_EQ(mesh.Nearest({13, 1, 1}), (Vector3{13, 1, 1})) << "turned, the longer side lies along x";
    EXPECT_FALSE(mesh.Nearest({13, 1, 3}, 0.5f));
    EXPECT_FALSE(mesh.Path({8, 1, 0}, {12, 1, 0}).complete);
}
