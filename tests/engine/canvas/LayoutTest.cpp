/*
 * Checks where interface objects end up: by anchors and pivots, in rows, columns and grids, in the
 * drawn vertices and in whole windows made from templates. Most tests build a small tree under a
 * screen, lay it out and compare rectangles in pixels, with y growing downwards. The expected
 * numbers rest on a starting screen of 540 by 960 with one pixel to the unit. Children of a row,
 * column or grid are measured after a layout, while anchored objects can be measured at once.
 */
#include "Stage.h"

#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/Text.h"
#include "engine/device/Screen.h"

using namespace Engine;

namespace {

class LayoutTest : public Stage {
protected:
    // Where each child of the object stands, in pixels, after a layout.
    std::vector<Rect> Places(const SceneObject& object) {
        Interface::Current().LayOut();
        std::vector<Rect> places;
        // A child that is switched off keeps its index here, so a test can go on naming the others
        // by the same numbers.
        for (const SceneObject* child : object.Children())
            places.push_back(On(*child));
        return places;
    }
    // GoogleTest builds a new fixture for each test, so changes to this screen don't reach the
    // next one.
    SceneObject& screen = MakeScreen();
};

} // namespace

TEST_F(LayoutTest, AnchorsHoldTheEdges) {
    SceneObject& object = screen.AddChild("Bar");
    Rectangle& bar = object.Add<Rectangle>();
    // Both anchors lie on the lower edge, one at each end, so the offsets count from the lower
    // corners: y is 960 - 50 = 910, the width 540 - 10 - 20 = 510 and the height 50 - 30 = 20.
    bar.anchorMin = {0, 1}, bar.anchorMax = {1, 1};
    bar.SetOffsets({10, -50}, {-20, -30});
    EXPECT_EQ(On(object), (Rect{10, 910, 510, 20})); // right without any layout
    EXPECT_EQ(bar.OffsetMin(), (Vector2{10, -50}));
    bar.SetOffsetMax({-10, 0});
    EXPECT_EQ(On(object), (Rect{10, 910, 520, 50}));

    // Two pixels now make a unit, so offsets of 10 and 50 become 20 and 100: y is 2160 - 100 =
    // 2060 and the width 1080 - 20 - 20 = 1040.
    Program::Part<Screen>().Resize({1080, 2160}, 320);
    EXPECT_EQ(On(object), (Rect{20, 2060, 1040, 100})); // in pixels of the larger screen
    Program::Part<Screen>().Resize({1920, 960}, 96);
    EXPECT_EQ(Interface::Current().Size(), (Vector2{1920, 960})); // wide screens have more units, not larger ones
}

TEST_F(LayoutTest, ThePivotMovesScalesAndTurns) {
    Rectangle& box = Box(screen, "Box", {100, 100, 40, 20}).Area();
    EXPECT_EQ(box.ScreenPosition(), (Vector2{120, 110}));
    // The position stays at (120, 110) and the box moves around it, so y goes from 100 to 110.
    box.pivot = {0.5f, 0}; // its upper edge now lies where its middle was
    EXPECT_EQ(box.ScreenBounds(), (Rect{100, 110, 40, 20}));
    // Scaling keeps the pivot in place: 80 pixels of width spread 40 to each side of x 120, and
    // the upper edge stays at 110.
    box.Object().SetLocalScale({2, 2, 1});
    EXPECT_EQ(box.ScreenBounds(), (Rect{80, 110, 80, 40}));
    box.Object().SetLocalScale({1, 1, 1});
    box.Object().SetLocalRotation(Quaternion::About({0, 0, 1}, 90)); // clockwise: what hung down points left
    const Rect turned = box.ScreenBounds();
    // Turned about (120, 110), the box covers x 100 to 120 and y 90 to 130. The tolerance leaves
    // room for rounding in the rotation.
    EXPECT_NEAR(turned.x, 100, 0.01f);
    EXPECT_NEAR(turned.y, 90, 0.01f);

    // Setting the position must agree with reading it even while the box is turned and its pivot
    // is off centre.
    box.SetScreenPosition({300, 400});
    EXPECT_NEAR(box.ScreenPosition().x, 300, 0.01f);
    EXPECT_NEAR(box.ScreenPosition().y, 400, 0.01f);
}

TEST_F(LayoutTest, RowsShareWhatIsLeft) {
    SceneObject& row =
        Make(screen, R"({"at": "top-left 0 0 200 50", "row": 10, "pad": "5 0 5 0", "put": "left", "kids": [
        {"size": [20, 10]}, {"size": [0, 20], "flex": 1}, {"size": [40, 60]}, {"at": "center 0 0 4 4"}]})");
    // Padding leaves 190 of the 200, two gaps take 20 and the fixed widths 60, so the flexible
    // child gets 110. Heights are centred, and the tallest child sticks out by 5 above. The last
    // child has its own "at", so it takes no width or gap and is centred in the whole row.
    EXPECT_THAT(Places(row), testing::ElementsAre(Rect{5, 20, 20, 10}, Rect{35, 15, 110, 20}, Rect{155, -5, 40, 60},
                                                  Rect{98, 23, 4, 4}));
    row.Children()[1]->SetActive(false); // then the rest stands at the left
    EXPECT_EQ(Places(row)[2], (Rect{35, -5, 40, 60}));
}

TEST_F(LayoutTest, ColumnsAreAsHighAsTheirContent) {
    SceneObject& column =
        Make(screen, R"({"at": "bottom 0 10 300 0", "column": 4, "align": "stretch", "pad": "10 6 10 8",
        "kids": [{"size": [-1, 30]},
                 {"text": "many words that need more than one line at this width", "font": "body", "wrap": true},
                 {"size": [20, 10], "repeat": {"n": 2}}]})");
    const auto places = Places(column);
    const float textHeight = places[1].height;
    EXPECT_GE(textHeight, 2 * 24);
    // The column's lower edge is at 960 - 10 = 950 and its height is the sum in brackets: upper
    // padding 6, four children with three gaps of 4, lower padding 8. The repeated record counts
    // as two children.
    EXPECT_EQ(places[0], (Rect{130, 950 - (6 + 30 + 4 + textHeight + 4 + 10 + 4 + 10 + 8) + 6, 280, 30}));
    EXPECT_EQ(places[3].Max().y, 950 - 8);

    // A shorter text must also shrink its place, back to one line of 24.
    column.Children()[1]->Get<Text>()->SetText("few words");
    EXPECT_EQ(Places(column)[1].height, 24);
}

TEST_F(LayoutTest, GridsFillLineByLine) {
    SceneObject& grid = Make(screen, R"({"at": "top-left 0 0 100 0", "grid": "0 30 20 5", "put": "left",
        "kids": [{"repeat": {"n": 5}, "box": "card"}]})");
    const auto places = Places(grid); // three of 30 and two gaps of 5 just fit
    EXPECT_EQ(places[2], (Rect{70, 0, 30, 20}));
    // The fifth cell is the second of the second line: x is 30 + 5 and y is 20 + 5.
    EXPECT_EQ(places[4], (Rect{35, 25, 30, 20}));
    EXPECT_EQ(On(grid).height, 45);
}

TEST_F(LayoutTest, PicturesFollowEveryChange) {
    Text& text = Box(screen, "Text", {0, 0, 200, 50}).Object().Add<Text>();
    text.SetText("text");
    // Finds the left edge of what is drawn for the text; 999 means that no such vertex was drawn.
    const auto left = [] {
        float least = 999;
        for (const Vertex& vertex : Interface::Current().Draw().Vertices())
            if (vertex.kind == VertexKind::Picture)
                least = std::min(least, vertex.position.x);
        return least;
    };
    EXPECT_GT(left(), 50);
    text.Area().horizontal = Alignment::Start;
    EXPECT_LT(left(), 5);
    text.Area().padding.left = 30;
    EXPECT_NEAR(left(), 30, 3);
    text.SetVisibleCharacters(0);
    EXPECT_EQ(left(), 999);
}

// Whatever has changed is seen in the next picture, as if the interface had never been laid out before.
TEST_F(LayoutTest, IsNeverOld) {
    // Asks for a layout in the middle of switching on, when the canvas added after it has yet to
    // join.
    struct Eager : Component {
        void OnEnable() override { Interface::Current().LayOut(); }
    };
    SceneObject& row = Make(screen, R"({"at": "top-left 0 0 400 60", "row": 4, "put": "left", "kids": [
        {"name": "Card", "box": "card", "size": [20, 20]}, {"name": "Long", "box": "card", "size": [50, 30]},
        {"name": "Words", "text": "few words"}]})");
    SceneObject &card = *row.Find("Card"), &words = *row.Find("Words"), &other = MakeScreen(1);
    SceneObject* added = nullptr;
    Canvas* canvas = nullptr;
    const auto picture = [] {
        Interface::Current().LayOut();
        std::vector<std::tuple<float, float, int>> corners;
        // Opacity is compared along with the position, since changes to a group's alpha move
        // nothing.
        for (const Vertex& vertex : Interface::Current().Draw().Vertices())
            corners.emplace_back(vertex.position.x, vertex.position.y, vertex.color.a);
        return corners;
    };
    // The order matters: later entries use the added object and the canvas that earlier ones made,
    // and each starts from the state the last one left.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"a size", [&] { card.Get<Rectangle>()->preferred.x = 40; }},
        {"an anchor", [&] { row.Get<Rectangle>()->anchorMin.x = row.Get<Rectangle>()->anchorMax.x = 0.1f; }},
        {"a text", [&] { words.Get<Text>()->SetText("many more words"); }},
        {"a gap", [&] { row.Get<Row>()->gap = 9; }},
        {"something new", [&] { added = &Make(row, R"({"box": "card", "size": [30, 10]})"); }},
        {"another order", [&] { added->SetSiblingIndex(0); }},
        {"another parent", [&] { added->SetParent(other, false); }},
        {"its end", [&] { added->Destroy(); }},
        {"something switched off", [&] { card.SetActive(false); }},
        {"something switched on", [&] { card.SetActive(true); }},
        {"a new component", [&] { card.Add<CanvasGroup>().alpha = 0.5f; }},
        {"a field of it", [&] { card.Get<CanvasGroup>()->alpha = 0.2f; }},
        {"a component switched off", [&] { card.Get<CanvasGroup>()->SetEnabled(false); }},
        {"a component's end", [&] { words.Get<Text>()->Destroy(); }},
        {"another canvas",
         [&] {
             SceneObject& behind = Scenes::Current().Active().Root().AddChild("Behind");
             behind.SetActive(false);
             behind.Add<Eager>(); // comes before the canvas
             Box(behind, "Box", {0, 0, 9, 9});
             canvas = &behind.Add<Canvas>();
             behind.SetActive(true);
         }},
        {"its end",
         [&] {
             canvas->Destroy();
             program.Loop().Step(0);
         }},
        {"a canvas switched off", [&] { screen.Get<Canvas>()->SetEnabled(false); }},
        {"a canvas switched on", [&] { screen.Get<Canvas>()->SetEnabled(true); }},
        {"another screen",
         [&] {
             Program::Part<Screen>().Resize({1080, 1920}, 320);
         }},
        {"the end of all", [&] { screen.Destroy(); }}};
    auto before = picture();
    for (const auto& [what, change] : changes) {
        change();
        const auto after = picture();
        // A change that left the picture alone would prove nothing, so each must show before the
        // fresh search is compared with it.
        EXPECT_NE(after, before) << what;
        MakeScreen().Destroy(); // now everything is searched anew
        EXPECT_EQ(after, picture()) << what;
        before = after;
    }
}

TEST_F(LayoutTest, TellsOfNewSizes) {
    Rectangle& box = Box(screen, "Box", {0, 0, 40, 20}).Area();
    // The first step settles the box before anyone listens, so only later changes of size are
    // counted.
    program.Loop().Step(0.01);
    int changes = 0;
    box.OnResize.AddListener(&box, [&] { changes++; });
    program.Loop().Step(0.01);
    EXPECT_EQ(changes, 0);
    box.SetSize({50, 20});
    program.Loop().Step(0.01);
    EXPECT_EQ(changes, 1);
}

TEST_F(LayoutTest, MistakesInFilesAreRefusedWithTheirPlace) {
    // Each record holds a single mistake, such as an unknown word, a misspelled key or too few
    // numbers, so none can hide behind another.
    for (const char* record : {R"({"at": "middle 0 0 1 1"})", R"({"at": "left 0 0"})", R"({"box": "unknown"})",
                               R"({"text": "a", "font": "unknown"})", R"({"align": "end"})", R"({"put": "up"})",
                               R"({"box": [{"fil": "ink"}]})", R"({"size": [1]})"})
        EXPECT_THROW(Make(screen, record), std::exception) << record;
}

// Every shared part and the example screens, as players see them.
TEST_F(LayoutTest, WindowsOfSharedPartsAreWhole) {
    SceneObject& window = Template("Upgrade").Make(Scenes::Current().Active().Root());
    Interface::Current().LayOut();
    const Rect panel = On(*window.Find("Panel"));
    EXPECT_EQ(panel.x, 14);
    // The panel keeps 14 from the left and lower edges: 960 - 14 = 946.
    EXPECT_EQ(panel.Max().y, 946);
    EXPECT_NEAR(panel.height, 532, 3);
    for (const Text* text : window.GetAllInChildren<Text>()) {
        const Rect place = On(text->Object());
        EXPECT_TRUE(place.x >= 0 && place.Max().x <= 540) << text->GetText();
        EXPECT_GT(place.width * place.height, 0) << text->GetText();
    }
    EXPECT_EQ(window.Find("Panel/Upgrade/Price")->Get<Text>()->PlainText(), " 1,250");
    for (const char* name : {"Hud", "Bank", "Staff", "Speech"})
        Template(name).Make(Scenes::Current().Active().Root());
    program.Loop().Step(0.01);
    EXPECT_GT(Interface::Current().Draw().Quads(), 1000u);
}
