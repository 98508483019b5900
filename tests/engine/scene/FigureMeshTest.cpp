/*
 * Figures are built from short node texts, turned into triangle meshes and measured. The survey
 * adds up the enclosed volume, finds the outermost points and counts normals that look inwards,
 * which together show whether a shape is closed, rightly turned and of the written size. The
 * second test compares meshes of the same figure made for different sizes on the screen.
 */
#include "engine/scene/FigureMesh.h"
#include "engine/runtime/Json.h"
#include "engine/scene/ModelLibrary.h"

#include <gmock/gmock.h>

using namespace Engine;

namespace {

// The library ends with this function, so the figure has to stand on its own.
Figure FigureOf(const std::string& node) {
    ModelLibrary library;
    library.Add(Json::Parse(R"({"palette": {"white": "FFFFFF"}})"), "test");
    ModelNode read;
    FromJson(read, Json::Parse(node), Form::Authored);
    return library.Build(read);
}

struct Facts {
    // Low starts far above and high far below any shape, so the first corner sets both.
    Vector3 low{1e9f, 1e9f, 1e9f}, high{-1e9f, -1e9f, -1e9f};
    double volume = 0;
    int wrongNormals = 0;
};

// A closed surface whose triangles all look outwards encloses a volume; holes and turned triangles change it.
Facts Survey(const FigureMesh& mesh) {
    Facts facts;
    for (const auto& [a, b, c] : mesh.triangles) {
        const Vector3 p = mesh.vertices[a].position, q = mesh.vertices[b].position, r = mesh.vertices[c].position;
        // The signed volume of the pyramid between the triangle and the origin. Parts outside the
        // shape cancel out over a closed surface, wherever the origin lies.
        facts.volume += Dot(p, Cross(q, r)) / 6;
        const Vector3 out = Cross(q - p, r - p);
        // Triangles without area have no direction to compare and are passed over. The small
        // tolerance below lets normals be nearly at right angles to a face, as on coarse round
        // parts.
        if (out.Length() > 1e-5f)
            for (const uint32_t i : {a, b, c})
                facts.wrongNormals += Dot(out.Normalized(), mesh.vertices[i].normal) < -0.01f;
        for (const Vector3 v : {p, q, r}) {
            facts.low = {std::min(facts.low.x, v.x), std::min(facts.low.y, v.y), std::min(facts.low.z, v.z)};
            facts.high = {std::max(facts.high.x, v.x), std::max(facts.high.y, v.y), std::max(facts.high.z, v.z)};
        }
    }
    return facts;
}

} // namespace

TEST(FigureMesh, EveryShapeIsClosedAndAsLargeAsWritten) {
    const struct {
        const char* node;
        Vector3 low, high;
        // Worked out by hand from the sizes. With corners of 1 the box of 16 loses four squares of
        // 1 and gets back four quarter circles, 16 - 4 + Pi. The ring is 4 wide with a tube of 1,
        // so the middle of the tube runs at 1.5: 2 * Pi * Pi * 1.5 * 0.25. The last box of 8 is
        // doubled in height, and the turn swaps its width and depth.
        double volume;
    } cases[] = {
        {R"({"box": [2, 1, 4], "round": 0.01})", {-1, 0, -2}, {1, 1, 2}, 8},
        {R"({"box": [2, 1, 4], "anchor": "Top", "round": 0.01})", {-1, -1, -2}, {1, 0, 2}, 8},
        {R"({"box": [4, 1, 4], "corner": 1, "round": 0.01})", {-2, 0, -2}, {2, 1, 2}, 16 - 4 + Pi},
        {R"({"box": [2, 1, 2], "taper": [1, 0], "round": 0.01})", {-1, 0, -1}, {1, 1, 1}, 2},
        {R"({"cyl": [2, 3], "round": 0.01})", {-1, 0, -1}, {1, 3, 1}, 3 * Pi},
        {R"({"cyl": [2, 3], "round": 1})", {-1, 0, -1}, {1, 3, 1}, Pi + 4.0 / 3 * Pi},
        {R"({"cyl": [2, 3, 1], "taper": 0, "round": 0.01})", {-1, 0, -0.5f}, {1, 3, 0.5f}, Pi / 2},
        {R"({"ball": [2, 4, 1]})", {-1, -2, -0.5f}, {1, 2, 0.5f}, 4.0 / 3 * Pi},
        {R"({"ring": [4, 1]})", {-2, -0.5f, -2}, {2, 0.5f, 2}, 0.75 * Pi * Pi},
        {R"({"box": [2, 1, 4], "round": 0.01, "scale": [1, 2, 1], "turn": [0, 90, 0], "at": [5, 0, 0]})",
         {3, 0, -1},
         {7, 2, 1},
         16},
    };
    for (const auto& [node, low, high, volume] : cases) {
        const Facts facts = Survey(FigureMesh(FigureOf(node), 400));
        // Flat triangles cut a little off round shapes, and so does the small rounding of edges,
        // hence the five percent.
        EXPECT_NEAR(facts.volume, volume, volume * 0.05) << node;
        EXPECT_EQ(facts.wrongNormals, 0) << node;
        EXPECT_LT((facts.low - low).Length() + (facts.high - high).Length(), 0.03f) << node;
    }
}

TEST(FigureMesh, GrowsCoarserWithTheSizeOnTheScreen) {
    const Figure ball = FigureOf(R"({"ball": 1})");
    const FigureMesh fine(ball, 100), coarse(ball, 10);
    EXPECT_GT(fine.triangles.size(), 2 * coarse.triangles.size());
    // So small a figure gets no triangles at all, and callers must expect an empty mesh.
    EXPECT_EQ(FigureMesh(ball, 2).triangles.size(), 0u);
    // Four corners for each of six sides: corners aren't shared, because each side needs its own
    // normal.
    EXPECT_EQ(FigureMesh(FigureOf(R"({"box": [1, 1, 1]})"), 10).vertices.size(), 24u);
    const Figure round = FigureOf(R"({"box": [1, 1, 1], "round": 0.05})");
    EXPECT_GT(FigureMesh(round, 100).triangles.size(), 12u);
    // At this size a rounding of 0.05 comes to 0.05 * 10, half a unit, and is dropped. What is
    // left is the plain box with two triangles a side.
    EXPECT_EQ(FigureMesh(round, 10).triangles.size(), 12u);
}
