#include "engine/render/InterfacePass.h"
#include "engine/canvas/Drawing.h"
#include "engine/render/GlContext.h"
#include "engine/render/Picture.h"
#include "engine/render/Surface.h"

#include <gmock/gmock.h>

using namespace Engine;

namespace {

Picture Draw(InterfacePass& pass, const Mesh& mesh, Atlas& atlas, const Appearance& appearance = {}) {
    Surface surface(100, 100);
    surface.Bind();
    glClearColor(0, 0, 1, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    Batch batch;
    batch.Add(mesh, appearance);
    pass.Draw(batch, atlas, 100, 100);
    return Picture::Drawn(100, 100);
}

void ExpectColor(const Picture& picture, int x, int y, const Color& color, float tolerance = 0.02f) {
    const Color found = picture.At(x, y);
    EXPECT_NEAR(found.r, color.r, tolerance) << x << ", " << y;
    EXPECT_NEAR(found.g, color.g, tolerance) << x << ", " << y;
    EXPECT_NEAR(found.b, color.b, tolerance) << x << ", " << y;
}

const Color Blue{0, 0, 1}, Red{1, 0, 0}, Green{0, 1, 0}, White;

} // namespace

TEST(InterfacePass, DrawsRoundedBoxesWithLinesAndGradients) {
    const GlContext context = GlContext::Headless();
    InterfacePass pass;
    Atlas atlas;
    Mesh mesh;
    DrawBox(mesh, {10, 10, 80, 40}, {{.top = Red, .bottom = Green, .line = White, .lineWidth = 4, .topRadius = 20}}, 1);
    const Picture picture = Draw(pass, mesh, atlas);
    ExpectColor(picture, 12, 12, Blue);  // outside the round corner
    ExpectColor(picture, 11, 48, White); // the lower corners are sharp
    ExpectColor(picture, 50, 11, White);
    ExpectColor(picture, 50, 15, {0.87f, 0.13f, 0}, 0.05f);
    ExpectColor(picture, 50, 44, {0.13f, 0.87f, 0}, 0.05f);
    ExpectColor(picture, 50, 52, Blue);
}

// Also on large screens, where it is wider than a vertex can say.
TEST(InterfacePass, AWideShadeLeavesItsHoleOpen) {
    const GlContext context = GlContext::Headless();
    InterfacePass pass;
    Atlas atlas;
    constexpr float Wide = 3000;
    const BoxLayer shade{.top = {1, 1, 1, 0},
                         .bottom = {1, 1, 1, 0},
                         .line = Red,
                         .lineWidth = Wide,
                         .topRadius = Wide + 5,
                         .bottomRadius = Wide + 5,
                         .insetLeft = -Wide,
                         .insetTop = -Wide,
                         .insetRight = -Wide,
                         .insetBottom = -Wide};
    for (const float pixels : {1.0f, 2.0f}) {
        Mesh mesh;
        DrawBox(mesh, {20 / pixels, 30 / pixels, 60 / pixels, 40 / pixels}, {shade}, pixels);
        const Picture picture = Draw(pass, mesh, atlas, {.place = {{pixels, 0}, {0, pixels}, {}}});
        for (const Vector2 inside : {Vector2{22, 50}, {77, 50}, {50, 32}, {50, 67}})
            ExpectColor(picture, int(inside.x), int(inside.y), Blue);
        for (const Vector2 outside : {Vector2{17, 50}, {82, 50}, {50, 27}, {50, 72}, {1, 1}, {98, 98}})
            ExpectColor(picture, int(outside.x), int(outside.y), Red);
    }
}

TEST(InterfacePass, DrawsTriangles) {
    const GlContext context = GlContext::Headless();
    InterfacePass pass;
    Atlas atlas;
    Mesh mesh;
    DrawTriangle(mesh, PlainVertex({0, 0}, Red), PlainVertex({100, 0}, Red), PlainVertex({0, 100}, Red));
    const Picture picture = Draw(pass, mesh, atlas);
    ExpectColor(picture, 1, 1, Red);
    ExpectColor(picture, 45, 45, Red);
    ExpectColor(picture, 55, 55, Blue);
}

// What is left out because a later layer hides it must not show.
TEST(InterfacePass, LayersLeaveNoHoles) {
    const GlContext context = GlContext::Headless();
    InterfacePass pass;
    Atlas atlas;
    const Box layers{{.top = White, .bottom = White, .topRadius = 24, .bottomRadius = 24},
                     {.top = Red,
                      .bottom = Red,
                      .topRadius = 20,
                      .bottomRadius = 20,
                      .insetLeft = 4,
                      .insetTop = 4,
                      .insetRight = 4,
                      .insetBottom = 4}};
    Mesh mesh;
    DrawBox(mesh, {0, 0, 100, 100}, layers, 1);
    EXPECT_GT(mesh.size(), 8u); // the lower layer is a frame now
    const Picture picture = Draw(pass, mesh, atlas);
    for (int i = 9; i <= 90; i++) { // along both diagonals and along an edge of what was left out
        EXPECT_LT(picture.At(i, i).b, 0.02f + (i < 12 || i > 87)) << i;
        EXPECT_LT(picture.At(i, 99 - i).b, 0.02f + (i < 12 || i > 87)) << i;
        EXPECT_LT(picture.At(11, i).b, 0.02f + (i < 20 || i > 79)) << i;
    }
}

TEST(InterfacePass, DrawsPicturesAddedLaterGreyAndCut) {
    const GlContext context = GlContext::Headless();
    InterfacePass pass;
    Atlas atlas;
    Stamp stamp(20, 20);
    stamp.pixels.assign(400, Pixel{255, 0, 0, 255});
    Mesh mesh;
    DrawPicture(mesh, {10, 10, 20, 20}, atlas.Add(1, stamp), White);
    ExpectColor(Draw(pass, mesh, atlas), 20, 20, Red);

    stamp.pixels.assign(400, Pixel{0, 128, 0, 128});
    mesh.clear();
    DrawPicture(mesh, {10, 10, 20, 20}, atlas.Add(2, stamp), White);
    ExpectColor(Draw(pass, mesh, atlas), 20, 20, {0, 0.5f, 0.5f});
    const Rect clip{0, 0, 20, 100};
    const Picture cut = Draw(pass, mesh, atlas, {.grey = 1, .clip = &clip});
    ExpectColor(cut, 15, 20, {0.3f, 0.3f, 0.8f});
    ExpectColor(cut, 25, 20, Blue);
}

// The texture becomes too small for what is added later.
TEST(InterfacePass, KeepsPicturesWhileTheAtlasGrows) {
    const GlContext context = GlContext::Headless();
    InterfacePass pass;
    Atlas atlas;
    Stamp dots(20, 20);
    for (size_t i = 0; i < dots.pixels.size(); i += 3)
        dots.pixels[i] = {uint8_t(i / 2), 0, 0, 255};
    Mesh mesh;
    DrawPicture(mesh, {10, 10, 20, 20}, atlas.Add(1, dots), White);
    const Picture before = Draw(pass, mesh, atlas);

    Stamp large(2040, 500);
    for (uint64_t key = 2; key <= 9; key++) {
        SCOPED_TRACE(key);
        const Color color{float(key) / 9, 1 - float(key) / 9, 0};
        large.pixels.assign(large.pixels.size(), Pixel{uint8_t(color.r * 255), uint8_t(color.g * 255), 0, 255});
        Mesh more;
        DrawPicture(more, {0, 0, 100, 50}, atlas.Add(key, large), White);
        const Picture drawn = Draw(pass, more, atlas);
        for (const int x : {0, 50, 99})
            for (const int y : {0, 25, 49})
                ExpectColor(drawn, x, y, color);
        EXPECT_EQ(Draw(pass, mesh, atlas).pixels, before.pixels);
    }
    InterfacePass later; // as after the window was made anew
    EXPECT_EQ(Draw(later, mesh, atlas).pixels, before.pixels);
}
