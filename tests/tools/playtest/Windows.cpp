#include "tests/tools/playtest/Windows.h"

#include "engine/canvas/Look.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Shape.h"
#include "engine/device/Screen.h"
#include "engine/runtime/Program.h"

#include <algorithm>

using namespace Engine;

namespace {

// What is drawn of a text: its place on the screen, in pixels, and whether it had to be cut.
struct Letters {
    Rect place;
    bool isCut = false;
};
Letters LettersOf(Text& text) {
    const auto read = [whole = Whole::Of(text)]<class T>(const char* field, T) {
        return *static_cast<const T*>(whole.type.FindField(field)->In(whole.object));
    };
    auto& look = Program::Part<Look>();
    const TextStyle& style = look.TextOf(text.GetStyle());
    const Rectangle& area = text.Area();
    const Vector2 room =
        area.Size() - Vector2{area.padding.left + area.padding.right, area.padding.top + area.padding.bottom};
    float size = read("fontSize", 0.0f);
    size = size > 0 ? size : style.size;
    const float smallest = read("smallestSize", 0.0f);
    const bool wraps = read("wraps", false);
    RichText letters(text.GetText(), style, look);
    if (smallest > 0)
        size = letters.Fit(size, room, std::min(smallest, size), wraps);
    const Vector2 taken = letters.Break(size, wraps ? room.x : RichText::Endless);
    const Rect place{area.padding.left + Offset(area.horizontal, room.x - taken.x),
                     area.padding.top + Offset(area.vertical, room.y - taken.y), taken.x, taken.y};
    return {area.ToScreen().Bounds(place), smallest > 0 && taken.x > room.x + 1};
}

// What of the interface can be seen below that object: the screen, or the part of it that a list leaves. Whatever can
// be scrolled into view counts as seen.
Rect SeenBelow(SceneObject* object) {
    const Vector2 screen = Program::Part<Screen>().Size();
    Vector2 from, to = screen;
    for (bool isAcross = false, isDown = false; object; object = object->Parent()) {
        if (const auto* const list = object->Get<ScrollView>())
            isAcross |= list->isHorizontal, isDown |= list->isVertical;
        if (object->Get<Clip>() || object->Get<ScrollView>()) {
            const Rect clip = object->Get<Rectangle>()->ScreenBounds();
            from = {std::max(from.x, clip.x), std::max(from.y, clip.y)};
            to = {std::min(to.x, clip.Max().x), std::min(to.y, clip.Max().y)};
        }
        if (isAcross)
            from.x = -1e6f, to.x = 1e6f;
        if (isDown)
            from.y = -1e6f, to.y = 1e6f;
        if (const auto* const canvas = object->Get<Canvas>(); canvas && canvas->ignoresClips)
            break;
    }
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}

constexpr float Rim = 6; // pixels at the sides of a button that stay free

void ExpectWithin(const Rect& room, const Rect& place, const std::string& what) {
    EXPECT_GE(place.x, room.x - 1) << what;
    EXPECT_LE(place.Max().x, room.Max().x + 1) << what;
    EXPECT_GE(place.y, room.y - 2) << what; // a line is higher than its letters
    EXPECT_LE(place.Max().y, room.Max().y + 2) << what;
}

} // namespace

void ExpectTextsInPlace(SceneObject& window) {
    for (Text* const text : window.GetAllInChildren<Text>()) {
        const auto* const group = text->Object().GetInParents<CanvasGroup>();
        if (text->GetText().empty() || (group && group->alpha == 0))
            continue;
        const std::string what = text->Object().Path() + ": " + text->GetText();
        EXPECT_NE(text->GetText(), "Undefined") << what;
        const Letters letters = LettersOf(*text);
        EXPECT_FALSE(letters.isCut) << what;
        ExpectWithin(SeenBelow(&text->Object()), letters.place, what);
        const Shape* const box = text->Object().GetInParents<Shape>();
        const auto* const list = text->Object().GetInParents<ScrollView>();
        if (!box || text->PlainText().find_first_not_of(' ') == std::string::npos ||
            (list && list->Object().GetInParents<Shape>() == box))
            continue;
        const bool isButton = box->Object().Get<Button>();
        Rect room = box->Area().ScreenBounds();
        if (isButton && room.width > 80)
            room.x += Rim, room.width -= 2 * Rim;
        ExpectWithin(room, letters.place, what);
    }
}
void ExpectTextsInPlace(const std::string& window) {
    ExpectTextsInPlace(*Scenes::Current().FindObject(window));
}
