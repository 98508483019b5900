#include "engine/canvas/ModelStamp.h"

#include "engine/runtime/Json.h"
#include "engine/scene/ModelLibrary.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(ModelStamp, ShowsWhatIsNearestWithAnEdgeAroundIt) {
    ModelLibrary library;
    library.Add(Json::Parse(R"({"palette": {"red": "FF0000", "blue": "0000FF"}, "models": {"post": {"nodes": [
        {"box": [1, 1, 1], "color": "blue"}, {"ball": 1, "at": [0, 1.2, 0], "color": "red"}]}}})"),
                "test");
    constexpr int Size = 120;
    const Stamp picture = DrawModel(library.Build(ModelNode::Using("post")), Size);
    ASSERT_EQ(picture.width, Size);
    ASSERT_EQ(picture.height, Size);

    int top = 0;
    while (picture.At(Size / 2, top).a < 255)
        top++;
    const Pixel edge = picture.At(Size / 2, top), upper = picture.At(Size / 2, top + 15);
    EXPECT_LT(top, 5) << "it fills the picture";
    EXPECT_GT(edge.b, 200) << "cream";
    EXPECT_GT(upper.r, 2 * upper.b) << "the ball hides the box behind it";
    const Pixel lower = picture.At(Size / 2, Size - 20);
    EXPECT_GT(lower.b, 2 * lower.r);
    EXPECT_EQ(picture.At(0, 0), Pixel());
}
