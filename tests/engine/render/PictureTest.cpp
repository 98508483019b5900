#include "engine/render/Picture.h"
#include "engine/render/GlContext.h"
#include "engine/render/Surface.h"

#include <gmock/gmock.h>

#include <filesystem>

using namespace Engine;

TEST(Picture, ShowsWhatWasDrawnTheRightWayUp) {
    const GlContext context = GlContext::Headless();
    const Surface surface(8, 6);
    surface.Bind();
    glClearColor(0, 0, 1, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_SCISSOR_TEST);
    glScissor(0, 5, 3, 1); // OpenGL counts rows from below
    glClearColor(1, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);

    const Picture picture = Picture::Drawn(8, 6);

    EXPECT_EQ(picture.At(2, 0), (Color{1, 0, 0, 1}));
    EXPECT_EQ(picture.At(3, 0), (Color{0, 0, 1, 1}));
    EXPECT_EQ(picture.At(0, 5), (Color{0, 0, 1, 1}));
    EXPECT_THROW(picture.At(8, 0), std::out_of_range);
}

TEST(Picture, IsKeptAsPngOrSaysWhyNot) {
    const Picture picture{2, 1, {255, 0, 0, 255, 0, 255, 0, 255}};
    const std::string path = testing::TempDir() + "picture.png";
    picture.WritePng(path);
    EXPECT_GT(std::filesystem::file_size(path), 50u);
    std::filesystem::remove(path);
    EXPECT_THROW(picture.WritePng("/nowhere/at/all.png"), std::runtime_error);
}

TEST(GlProgram, ReportsWhatIsWrongWithAShader) {
    const GlContext context = GlContext::Headless();
    EXPECT_THROW(GlProgram("void main() { gl_Position = nothing; }", "void main() {}"), std::runtime_error);
}
