#include "engine/canvas/Batch.h"

#include "engine/canvas/Atlas.h"
#include "engine/canvas/Drawing.h"

#include <gmock/gmock.h>

using namespace Engine;

namespace {

Mesh Square(float size) {
    Mesh mesh;
    for (const Vector2 corner : {Vector2{0, 0}, {size, 0}, {size, size}, {0, size}}) {
        Vertex vertex;
        vertex.position = vertex.uv = corner;
        vertex.color = Color{corner.x / size, 0, 0, 1};
        mesh.push_back(vertex);
    }
    return mesh;
}

float AreaOf(const Batch& batch) {
    float area = 0;
    for (size_t i = 0; i < batch.Vertices().size(); i += 4)
        for (size_t k = 0; k < 4; k++) {
            const Vector2 a = batch.Vertices()[i + k].position, b = batch.Vertices()[i + (k + 1) % 4].position;
            area += (a.x * b.y - a.y * b.x) / 2;
        }
    return area;
}

} // namespace

TEST(Batch, PlacesFadesAndCuts) {
    Batch batch;
    const Rect clip{15, 0, 100, 15};
    batch.Add(Square(10), {.place = {{1, 0}, {0, 1}, {10, 10}}, .alpha = 0.5f, .clip = &clip});
    ASSERT_EQ(batch.Quads(), 1u);
    Vector2 low{99, 99}, high;
    for (const Vertex& vertex : batch.Vertices()) {
        low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.y)};
        high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.y)};
        EXPECT_EQ(vertex.uv, (vertex.position - Vector2{10, 10}));
        EXPECT_NEAR(vertex.color.r, 255 * vertex.uv.x / 10, 1); // the gradient is cut, not squeezed
        EXPECT_NEAR(vertex.color.a, 127, 1);
    }
    EXPECT_EQ(low, (Vector2{15, 10}));
    EXPECT_EQ(high, (Vector2{20, 15}));
}

TEST(Batch, CutsTurnedQuadsAndTriangles) {
    const float diagonal = std::sqrt(0.5f);
    const Placement turned{{diagonal, diagonal}, {-diagonal, diagonal}, {}}; // a square on its tip, in x from -7 to 7
    const Rect right{0, -100, 100, 200}, everything{-100, -100, 200, 200}, nothing{50, 50, 10, 10};
    const struct {
        const Rect& clip;
        float area;
    } cases[] = {{right, 50}, {everything, 100}, {nothing, 0}};
    for (const auto& [clip, area] : cases) {
        Batch batch;
        batch.Add(Square(10), {.place = turned, .clip = &clip});
        EXPECT_NEAR(AreaOf(batch), area, 0.1f);
    }
    Mesh triangle = Square(10);
    triangle[3] = triangle[2];
    Batch batch;
    const Rect upper{0, 0, 10, 5};
    batch.Add(triangle, {.clip = &upper});
    EXPECT_NEAR(AreaOf(batch), 37.5f, 0.1f);
}

TEST(Atlas, KeepsPicturesApartAndStartsAnewWhenFull) {
    Atlas atlas;
    Stamp stamp(1000, 1000);
    stamp.pixels.assign(stamp.pixels.size(), Pixel{1, 2, 3, 4});
    int drawn = 0;
    const auto draw = [&] { return drawn++, stamp; };
    const Sprite first = atlas.Get(1, draw);
    EXPECT_EQ(atlas.Get(1, draw).x, first.x);
    EXPECT_EQ(drawn, 1);
    for (uint64_t key = 2; key <= 8; key++) {
        const Sprite sprite = atlas.Get(key, draw);
        EXPECT_EQ(atlas.Row(sprite.y)[sprite.x], (Pixel{1, 2, 3, 4}));
        EXPECT_TRUE(sprite.x != first.x || sprite.y != first.y);
    }
    EXPECT_EQ(atlas.Get(9, draw).width, 0); // no room left for now
    const uint32_t before = atlas.Generation();
    atlas.Tidy();
    EXPECT_NE(atlas.Generation(), before);
    EXPECT_EQ(atlas.Get(9, draw).width, 1000);
}

TEST(Stamp, KeepsItsWeightWhenItShrinksAndGrows) {
    Stamp stamp(60, 60);
    for (int y = 20; y < 40; y++)
        for (int x = 10; x < 50; x++)
            stamp.At(x, y) = {255, 0, 0, 255};
    const auto weight = [](const Stamp& of) {
        double sum = 0;
        for (const Pixel& pixel : of.pixels) {
            sum += pixel.a / 255.0;
            EXPECT_LE(pixel.r, pixel.a);
        }
        return sum;
    };
    EXPECT_NEAR(weight(stamp.Resized(15, 15)), 800 / 16.0, 2);
    const Stamp square = stamp.Squared();
    EXPECT_EQ(square.width, 40);
    EXPECT_EQ(square.At(0, 10).r, 255);
    EXPECT_EQ(square.At(0, 9).a, 0);
    EXPECT_NEAR(weight(stamp.Grown(3)), 46 * 26, 15); // round corners are a little less
}
