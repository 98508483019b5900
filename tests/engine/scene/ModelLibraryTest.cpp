/*
 * A library reads palettes, models and clips from JSON and builds figures from them, filling slots
 * on the way through models used inside others. The tests build from small texts and look at the
 * colours of the parts, at the messages for wrong input and at the places of joints under one or
 * more clips. The last test takes a camera view alone and goes from places to pixels and back.
 */
#include "engine/scene/ModelLibrary.h"
#include "engine/runtime/Json.h"
#include "engine/scene/CameraView.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::HasSubstr;

namespace {

ModelLibrary LibraryOf(const std::string& file) {
    ModelLibrary library;
    library.Add(Json::Parse(file), "test.json");
    return library;
}

// Gives the message whether reading or building fails, or "none" if both succeed, which no
// expected message is part of.
std::string ErrorOf(const std::string& models, const std::string& use) {
    try {
        LibraryOf(R"({"palette": {"white": "FFFFFF"}, "models": )" + models + "}").Build(ModelNode::Using(use));
    } catch (const std::exception& error) {
        return error.what();
    }
    return "none";
}

} // namespace

TEST(ModelLibrary, FillsSlotsThroughAllModelsInside) {
    ModelLibrary library = LibraryOf(R"({"palette": {"red": "FF0000", "green": "00FF00", "blue": "0000FF"}, "models": {
        "hat": {"nodes": [{"ball": 1, "color": "$hair"}]},
        "guest": {"slots": {"tunic": "red", "hair": "red", "hat": "none"}, "nodes": [
            {"ball": 1, "color": "$tunic"}, {"use": "$hat"}]},
        "guard": {"slots": {"top": "hat"}, "nodes": [{"use": "guest", "with": {"tunic": "blue", "hat": "$top"}}]}}})");
    const auto colorsOf = [&](const Slots& with) {
        std::string colors;
        // The guard sets the tunic to blue and passes its own slot "top" on as the hat, so the
        // guest inside uses the model "hat". That one has no slots and takes its hair colour from
        // the guest around it: blue, then red.
        const auto guard = library.Share(ModelNode::Using("guard", with));
        for (const auto& part : guard->parts)
            colors += part.color.r > 0 ? "red " : part.color.g > 0 ? "green " : "blue ";
        return colors;
    };
    EXPECT_EQ(colorsOf({}), "blue red ");
    // The guard has no slot "hair" of its own, yet the value reaches the models inside.
    EXPECT_EQ(colorsOf({{"hair", "green"}}), "blue green ");
    // A model slot set to "none" leaves the part out altogether.
    EXPECT_EQ(colorsOf({{"top", "none"}}), "blue ");
    // Compares the pointers: the same request gives the same figure, not an equal one built again.
    EXPECT_EQ(library.Share(ModelNode::Using("guard")), library.Share(ModelNode::Using("guard")));
}

TEST(ModelLibrary, SaysWhatIsWrongAndWhere) {
    const struct {
        const char *models, *error;
    } cases[] = {
        {R"({"a": {"nodes": [{"kids": [{"box": [1, 1]}]}]}})", "models.a.nodes[0].kids[0].box: "},
        {R"({"a": {"nodes": [{"bal": 1}]}})", "models.a.nodes[0].bal: "},
        {R"({"a": {"nodes": [{"ball": 1, "box": 1}]}})", "only one shape"},
        {R"({"a": {"nodes": [{"use": "b"}]}})", "no model \"b\""},
        {R"({"a": {"nodes": [{"use": "a"}]}})", "uses itself"},
        {R"({"a": {"nodes": [{"box": [1, 1, 1], "color": "$skin"}]}})", "slot \"$skin\""},
        {R"({"a": {"nodes": [{"box": [1, 1, 1], "color": "pink"}]}})", "no colour \"pink\""},
    };
    // Building "a" must fail in each case. Where a path is expected, it leads through the kids
    // down to the wrong key.
    for (const auto& [models, error] : cases)
        EXPECT_THAT(ErrorOf(models, "a"), HasSubstr(error));
}

TEST(Figure, ClipsMoveJointsAndAllThatHangsOnThem) {
    ModelLibrary library = LibraryOf(R"({"palette": {"white": "FFFFFF"},
        "clips": {
            "lift": {"length": 2, "tracks": {"arm": {"move": [[0, 0, 0, 0], [0.5, 0, 4, 0], [1, 0, 0, 0]]}}},
            "carry": {"length": 1, "tracks": {"hand": {"turn": [[0, 0, 90, 0]]}}}},
        "models": {"a": {"nodes": [
            {"at": [1, 0, 0], "kids": [{"name": "arm", "at": [0, 1, 0], "kids": [{"name": "hand", "at": [0, 0, 2]}]}]}]}}})");
    const Figure figure = library.Build(ModelNode::Using("a"));
    const AnimationClip *lift = library.FindClip("lift"), *carry = library.FindClip("carry");
    const auto hand = [&](std::initializer_list<PosedClip> clips) {
        // The hand is joint 2, behind the arm. The outer node has no name and is no joint, but its
        // place still counts.
        return figure.PoseOf({clips.begin(), clips.end()})[2];
    };

    // At rest the places add up along the chain: 1 to the side, 1 up, 2 ahead.
    EXPECT_EQ(hand({}).at, (Vector3{1, 1, 2}));
    EXPECT_EQ(hand({{lift, 0.25f}}).at, (Vector3{1, 3, 2})); // eased: half the way after half the time
    // Here the clip is at its top of 4 but has half the weight, so the arm is lifted by 2 again.
    EXPECT_EQ(hand({{lift, 0.5f, 0.5f}}).at, (Vector3{1, 3, 2}));
    // The last flag limits a clip to the joints it has tracks for. The arm keeps its lift of 4,
    // and the hand only turns on the spot, so that its forward direction points along x.
    const Matrix both = hand({{lift, 0.5f}, {carry, 0, 1, true}});
    EXPECT_EQ(both.at, (Vector3{1, 5, 2}));
    EXPECT_LT((both.Direction({0, 0, 1}) - Vector3{1, 0, 0}).Length(), 1e-5f);
    EXPECT_EQ(hand({{lift, 0.5f}, {carry, 0}}).at, (Vector3{1, 1, 2})); // the later clip takes all
}

TEST(CameraView, FindsPixelsAndPlacesBack) {
    const CameraView view{{10, 0, 20}, 12, {600, 900}};
    // The place the camera looks at is always in the middle of the screen, here half of 600 and
    // 900.
    EXPECT_EQ(view.ToScreen({10, 0, 20}), (Vector2{300, 450}));
    // The camera looks across the axes: one step along x and one back along z is straight to the
    // right, and a step along both comes nearer. Pixels count downwards, so nearer has a larger y
    // and higher a smaller one.
    const Vector2 right = view.ToScreen({11, 0, 19}), nearer = view.ToScreen({11, 0, 21}),
                  higher = view.ToScreen({10, 1, 20});
    EXPECT_GT(right.x, 300 + 69);
    EXPECT_NEAR(right.y, 450, 0.01);
    EXPECT_GT(nearer.y, 450 + 40);
    EXPECT_LT(higher.y, 450 - 30);
    // A pixel stands for a whole line of places, so the way back needs the height. One of the
    // places is above the ground to show that it is used.
    for (const Vector3 place : {Vector3{3, 0, 4}, Vector3{14, 1.5f, 18}})
        EXPECT_LT((view.ToWorld(view.ToScreen(place), place.y) - place).Length(), 1e-3f);
}
