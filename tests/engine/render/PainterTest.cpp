#include "engine/render/Painter.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/InterfaceKeys.h"
#include "engine/canvas/Shape.h"
#include "engine/render/Picture.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Curtain.h"
#include "engine/scene/ModelLibrary.h"
#include "engine/scene/ModelView.h"
#include "engine/scene/Scene.h"
#include "tests/ProjectPath.h"

#include <gmock/gmock.h>

using namespace Engine;

namespace {

float Brightness(Color c) {
    return (c.r + c.g + c.b) / 3;
}

void ExpectSame(const Picture& a, const Picture& b) {
    for (int y = 20; y < 480; y += 40)
        for (int x = 15; x < 270; x += 30)
            EXPECT_NEAR(Brightness(a.At(x, y)), Brightness(b.At(x, y)), 0.02f) << x << ", " << y;
}

class PainterTest : public testing::Test {
protected:
    PainterTest() {
        RegisterInterface();
        Scenes::Current().Load("Diorama").Forget();
        program.Loop().Run(2);
    }

    Picture Draw() {
        surface.Bind();
        painter.Draw();
        return Picture::Drawn(270, 480);
    }
    static SceneObject& AddBall(Vector3 place) {
        SceneObject& ball = Scenes::Current().Active().Root().AddChild("Ball");
        ball.SetPosition(place);
        FromJson(ball.Add<ModelView>(), Json::Parse(R"({"model": {"ball": 1, "color": "blue"}})"), Form::Authored);
        return ball;
    }
    Color Seen(const Picture& picture, Vector3 place) const {
        const Vector2 pixel = Scenes::Current().FindFirst<Camera>()->View({270, 480}).ToScreen(place);
        return picture.At(int(pixel.x), int(pixel.y));
    }

    Program program{{.contentFolders = {ProjectPath("tests/engine/render/content"), ProjectPath("Assets")},
                     .width = 270,
                     .height = 480}};
    GlContext context = GlContext::Headless();
    Surface surface{270, 480};
    Painter painter{context};
};

} // namespace

TEST_F(PainterTest, ShowsALocationFromItsFile) {
    Scenes::Current().FindFirst<Camera>()->size = 17;
    const Picture picture = Draw();
    const Color lawn = Seen(picture, {24.3f, 0, 22.2f}), water = Seen(picture, {29, -1, 31});
    const Color sand = Seen(picture, {18, 0, 14});
    EXPECT_GT(lawn.g, lawn.r);
    EXPECT_GT(lawn.g, 1.4f * lawn.b);
    EXPECT_GT(water.b, 1.3f * water.r);
    EXPECT_GT(sand.r, 1.2f * sand.b);
}

TEST_F(PainterTest, FollowsWhatAppearsMovesAndGoes) {
    const Vector3 here{15, 0.5f, 10}, there{17, 0.5f, 10};
    const Picture before = Draw();
    SceneObject& ball = AddBall(here);
    EXPECT_GT(Seen(Draw(), here).b, 2 * Seen(Draw(), here).r);
    ball.SetPosition(there);
    for (int i = 0; i < 20; ++i) { // while it is new in its place, and when it rests there
        const Picture picture = Draw();
        ASSERT_NEAR(Seen(picture, here).r, Seen(before, here).r, 0.1f);
        ASSERT_GT(Seen(picture, there).b, 2 * Seen(picture, there).r);
    }
    ball.SetActive(false);
    EXPECT_NEAR(Seen(Draw(), there).r, Seen(before, there).r, 0.1f);
}

TEST_F(PainterTest, TakesAwayWhatGoesInManyPlacesAtOnce) {
    const Vector3 places[] = {{15, 0.5f, 10}, {9, 0.5f, 10}, {15, 0.5f, 17}, {21, 0.5f, 20}};
    const Picture before = Draw();
    std::vector<SceneObject*> balls;
    for (const Vector3 place : places)
        balls.push_back(&AddBall(place));
    for (int i = 0; i < 20; ++i)
        Draw();
    const Picture with = Draw();
    for (SceneObject* const ball : balls)
        ball->SetActive(false);
    for (int i = 0; i < 3; ++i)
        Draw();
    const Picture after = Draw();
    for (const Vector3 place : places) {
        EXPECT_GT(std::abs(Seen(with, place).r - Seen(before, place).r), 0.1f);
        EXPECT_NEAR(Seen(after, place).r, Seen(before, place).r, 0.02f);
    }
}

TEST_F(PainterTest, FollowsWhatStandsStillWhileACrowdArrives) {
    const Vector3 here{15, 0.5f, 10}, there{17, 0.5f, 10};
    const Picture before = Draw();
    SceneObject& ball = AddBall(here);
    for (int i = 0; i < 20; ++i)
        Draw();
    ball.SetPosition(there);
    for (size_t i = ModelView::Active().size() + 1; i > 0; --i)
        AddBall({0, -50, 0}).Get<ModelView>()->disc = 0.1f; // has feet, and so it moves
    const Picture after = Draw();
    EXPECT_NEAR(Seen(after, here).r, Seen(before, here).r, 0.1f);
    EXPECT_GT(Seen(after, there).b, 2 * Seen(after, there).r);
}

TEST_F(PainterTest, ShowsAPlaceThatOpensAgain) {
    const Picture before = Draw();
    SceneObject& camera = Scenes::Current().FindFirst<Camera>()->Object();
    const std::vector<ModelView*> models = ModelView::Active();
    const auto reopen = [&](bool withModels) {
        camera.SetActive(false);
        for (int i = 0; i < 30; ++i)
            Draw();
        for (ModelView* const model : models)
            model->Object().SetActive(withModels);
        camera.SetActive(true);
        return Draw();
    };
    ExpectSame(reopen(true), before);
    const Picture empty = reopen(false);
    for (const Vector3 place : {Vector3{24.3f, 0, 22.2f}, {18, 0, 14}, {9, 0, 10}})
        EXPECT_NEAR(Brightness(Seen(empty, place)), Brightness(empty.At(135, 240)), 0.1f);
}

TEST_F(PainterTest, ShowsAPlaceThatOpensWhileItGetsReady) {
    SceneObject& camera = Scenes::Current().FindFirst<Camera>()->Object();
    camera.SetPosition({});
    for (ModelView* const model : std::vector(ModelView::Active()))
        model->Object().SetActive(false);
    const Picture empty = Draw();
    for (const int frames : {4, 10, 13}) {
        Painter early(context);
        surface.Bind();
        camera.SetActive(false);
        for (int i = 0; i < frames; ++i)
            early.Draw();
        camera.SetActive(true);
        early.Draw();
        ExpectSame(Picture::Drawn(270, 480), empty);
    }
}

TEST_F(PainterTest, GetsReadyWhileThereIsNothingToSee) {
    const Vector3 lawn{24.3f, 0, 22.2f};
    const Picture scene = Draw();
    SceneObject& camera = Scenes::Current().FindFirst<Camera>()->Object();
    Painter early(context);
    surface.Bind();
    camera.SetActive(false);
    for (int i = 0; i < 30; ++i) {
        early.Draw();
        ASSERT_EQ(Brightness(Picture::Drawn(270, 480).At(135, 240)), 0);
    }
    camera.SetActive(true);
    early.Draw();
    EXPECT_NEAR(Brightness(Seen(Picture::Drawn(270, 480), lawn)), Brightness(Seen(scene, lawn)), 0.01f);
}

TEST_F(PainterTest, GetsASceneReadyBehindTheCurtain) {
    const Picture scene = Draw();
    auto& curtain = Program::Part<Curtain>();
    curtain.isDown = true;
    Painter late(context);
    surface.Bind();
    int frames = 0;
    do {
        late.Draw();
        ASSERT_EQ(Brightness(Picture::Drawn(270, 480).At(135, 240)), 0);
        ASSERT_LT(++frames, 60);
    } while (!curtain.isSceneReady);
    EXPECT_GT(frames, 10) << "all at once would stop the game";
    curtain.isDown = false;
    EXPECT_TRUE(late.Draw());
    ExpectSame(Picture::Drawn(270, 480), scene);
}

TEST_F(PainterTest, TheCurtainRisesThoughTheSceneNeverRests) {
    SceneObject& ball = AddBall({15, 0.5f, 10});
    auto& curtain = Program::Part<Curtain>();
    curtain.isDown = true;
    int frames = 0;
    do {
        ball.SetPosition({15, 0.5f, 10 + float(frames / 12 % 2)}); // comes to rest and leaves again
        Draw();
    } while (!curtain.isSceneReady && ++frames < 1000);
    EXPECT_LT(frames, 1000);
}

TEST_F(PainterTest, PutsTheInterfaceOverTheScene) {
    const Picture scene = Draw();
    SceneObject& screen = Scenes::Current().Active().Root().AddChild("Screen");
    Rectangle& area = screen.Add<Canvas>().Area();
    area.anchorMin = {0, 0}, area.anchorMax = {1, 1};
    Shape& box = screen.AddChild("Box").Add<Shape>();
    box.SetBox("card");
    box.Area().Place(Axis::X, 0, 270); // half the screen's width, which is 540 units
    box.Area().Place(Axis::Y, 0, 480);
    const Picture both = Draw();
    EXPECT_GT(Brightness(both.At(60, 120)), 0.95f);
    EXPECT_NEAR(Brightness(both.At(200, 400)), Brightness(scene.At(200, 400)), 0.01f);
}

TEST_F(PainterTest, EveryModelOfTheGameCanBeBuilt) {
    ModelLibrary& library = ModelLibrary::Current();
    EXPECT_GT(library.Models().size(), 50u);
    for (const auto& [name, model] : library.Models())
        EXPECT_FALSE(library.Build(ModelNode::Using(name, {{"hair", "white"}, {"skin", "white"}, {"tunic", "white"}}))
                         .parts.empty())
            << name;
}
