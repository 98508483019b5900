/*
 * Turns the lower-case keys of object files into components and their fields. Each key has a
 * setter that gets or adds the component it needs, reads the JSON value and throws a runtime_error
 * when the words or numbers don't fit. Setters share state through the object: several of them
 * write to the same Rectangle, and "align" needs the Row that "row" or "column" made before it.
 * Boxes and rings look up their colours in the program's Look while the key is read.
 * RegisterInterface hands the setters to ObjectKeys and makes the component classes known.
 */
#include "engine/canvas/InterfaceKeys.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Fill.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/InputField.h"
#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/Look.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Shape.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "engine/device/RegisterDevice.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Words.h"
#include "engine/scene/ObjectKeys.h"
#include "engine/scene/RegisterScene.h"

#include <map>
#include <stdexcept>

namespace Engine {

namespace {

struct Numbers {
    float values[4]{};
    float operator[](int i) const { return values[i]; }
};

// Skips the first words, so that a place can stand before the numbers, and demands exactly four
// after them: neither a missing nor a surplus word gets through. An empty text fails here too.
Numbers FourNumbers(const std::vector<std::string_view>& words, size_t first) {
    if (words.size() != first + 4)
        throw std::runtime_error("Four numbers are needed here.");
    Numbers numbers;
    for (size_t i = 0; i < 4; i++)
        numbers.values[i] = NumberOf(words[first + i]);
    return numbers;
}

// Where each word of a place or an alignment lies, as a part of the parent's width and height.
struct Spot {
    float x, y;
};
// Parts count from the left and from the top, so y is 0 at the top and 1 at the bottom. A part of
// 0.5 also marks the direction that a word says nothing about, which SetPut and the "wide-" places
// rely on.
const std::map<std::string_view, Spot> Spots = {
    {"center", {0.5f, 0.5f}}, {"left", {0, 0.5f}},     {"right", {1, 0.5f}},
    {"top", {0.5f, 0}},       {"bottom", {0.5f, 1}},   {"top-left", {0, 0}},
    {"top-right", {1, 0}},    {"bottom-left", {0, 1}}, {"bottom-right", {1, 1}},
};

// The first word chooses what the four numbers mean: left, top, right and bottom for "fill"; left,
// right, y and height for "wide-"; otherwise x, y, width and height.
void SetAt(SceneObject& object, const Json& json) {
    Rectangle& area = object.GetOrAdd<Rectangle>();
    const auto words = WordsOf(json.AsText());
    const std::string_view place = words.empty() ? "" : words[0];
    const Numbers n = FourNumbers(words, 1);
    // A free rectangle is left out by the layout group above it, so that its own anchors count.
    area.isFree = true;
    area.fitsWidth = area.fitsHeight = false;
    if (place == "fill") {
        area.anchorMin = {0, 0}, area.anchorMax = {1, 1}, area.pivot = {0.5f, 0.5f};
        // Right and bottom are written as distances inwards but stored from the far edges, hence
        // the signs: "fill 10 20 30 40" gives {10, 20} and {-30, -40}.
        area.SetOffsets({n[0], n[1]}, {-n[2], -n[3]});
        return;
    }
    const bool isWide = place.starts_with("wide-");
    const auto spot = Spots.find(isWide ? place.substr(5) : place);
    // A place can be widened if it lies in the horizontal middle: "wide-top" becomes "top" with x
    // 0.5 and passes, while "wide-left" is refused.
    if (spot == Spots.end() || (isWide && spot->second.x != 0.5f))
        throw std::runtime_error("'" + std::string(place) + "' is no place within a parent.");
    const auto [x, y] = spot->second;
    area.anchorMin = area.anchorMax = area.pivot = {x, y};
    // Distances count inwards from the right and bottom edges as well: "top-right 12 76 300 76" is
    // anchored at {-12, 76}. From the center they go to the right and down.
    area.anchoredPosition = {x == 1 ? -n[0] : n[0], y == 1 ? -n[1] : n[1]};
    area.sizeDelta = {n[2], n[3]};
    area.fitsWidth = n[2] == 0, area.fitsHeight = n[3] == 0;
    if (!isWide)
        return;
    // In the wide form the third number is y, so a y of 0 has just switched fitsWidth on by the
    // test above; it has to be cleared again. The fourth is the height in both forms, so
    // fitsHeight stays as it is.
    area.anchorMin.x = 0, area.anchorMax.x = 1, area.fitsWidth = false;
    // The upper edge, measured downwards from the anchor. With y 20 and height 50 it is 20 at the
    // top, -70 at the bottom (the lower edge is then at -20) and -5 in the center.
    const float fromTop = y == 1 ? -n[2] - n[3] : y == 0 ? n[2] : n[2] - n[3] / 2;
    area.SetOffsets({n[0], fromTop}, {-n[1], fromTop + n[3]});
}

void SetTurn(SceneObject& object, const Json& json) {
    object.SetLocalRotation(Quaternion::About({0, 0, 1}, float(json.AsNumber())));
}

void SetSize(SceneObject& object, const Json& json) {
    Rectangle& area = object.GetOrAdd<Rectangle>();
    if (json.Items().size() != 2)
        throw std::runtime_error("A size is a width and a height.");
    area.preferred = {float(json.Items()[0].AsNumber()), float(json.Items()[1].AsNumber())};
}

void SetPadding(SceneObject& object, const Json& json) {
    const Numbers n = FourNumbers(WordsOf(json.AsText()), 0);
    object.GetOrAdd<Rectangle>().padding = {n[0], n[1], n[2], n[3]};
}

// A word sets just the direction it speaks of: "left" keeps the vertical alignment, "top-left"
// sets both, and so does "center". Later words win, so "center top" ends at the top while "top
// center" ends in the middle.
void SetPut(SceneObject& object, const Json& json) {
    Rectangle& area = object.GetOrAdd<Rectangle>();
    // Maps 0, 0.5 and 1 to 0, 1 and 2, so Alignment has to number start, center and end in this
    // order.
    const auto alignment = [](float part) { return Alignment(int(part * 2)); };
    for (const std::string_view word : WordsOf(json.AsText())) {
        const auto spot = Spots.find(word);
        if (spot == Spots.end())
            throw std::runtime_error("'" + std::string(word) + "' is no side to put something.");
        if (spot->second.x != 0.5f || word == "center")
            area.horizontal = alignment(spot->second.x);
        if (spot->second.y != 0.5f || word == "center")
            area.vertical = alignment(spot->second.y);
    }
}

// Takes the gap as a number or as a text with a number in it, and returns the row so that
// SetColumn can turn it downwards.
Row& SetRow(SceneObject& object, const Json& json) {
    Row& row = object.GetOrAdd<Row>();
    row.gap = json.IsText() ? NumberOf(json.AsText()) : float(json.AsNumber());
    return row;
}

void SetColumn(SceneObject& object, const Json& json) {
    SetRow(object, json).isColumn = true;
}

void SetGrid(SceneObject& object, const Json& json) {
    const Numbers n = FourNumbers(WordsOf(json.AsText()), 0);
    Grid& grid = object.GetOrAdd<Grid>();
    // The one gap serves both directions, and the column count is cut to a whole number.
    grid.columns = int(n[0]), grid.cell = {n[1], n[2]}, grid.gap = {n[3], n[3]};
}

void SetAlign(SceneObject& object, const Json& json) {
    Row* const row = object.Get<Row>();
    if (!row)
        throw std::runtime_error("Only the children of a row or column can be aligned: write it before 'align'.");
    // The direction across depends on isColumn, which is why the row must exist by now. The
    // alignment is kept in the rectangle, where "put" writes as well; whichever key comes later
    // wins.
    Alignment& across = row->isColumn ? row->Area().horizontal : row->Area().vertical;
    const std::string& word = json.AsText();
    row->stretches = word == "stretch";
    if (word == "start" || row->stretches)
        across = Alignment::Start;
    else if (word == "center" || word == "end")
        across = word == "end" ? Alignment::End : Alignment::Center;
    else
        throw std::runtime_error("'" + word + "' is no way to align.");
}

void SetBox(SceneObject& object, const Json& json) {
    Shape& shape = object.GetOrAdd<Shape>();
    if (json.IsText())
        return shape.SetBox(json.AsText());
    Box layers;
    // The layers are handed over after the last one is read, so a faulty layer leaves those of the
    // shape as they were.
    for (const Json& layer : json.Items())
        layers.push_back(Program::Part<Look>().Layer(layer));
    shape.SetLayers(std::move(layers));
}

void SetRing(SceneObject& object, const Json& json) {
    const auto words = WordsOf(json.AsText());
    if (words.size() != 2)
        throw std::runtime_error("A ring is a width and a colour.");
    object.GetOrAdd<Icon>().SetRing(NumberOf(words[0]), Program::Part<Look>().ColorOf(words[1]));
}

using Set = void (*)(SceneObject&, const Json&);
// These take a value of whatever kind and leave it to the setter to read it. "at" and "turn" are
// missing because they are registered for certain kinds of value.
const std::pair<const char*, Set> Keys[] = {
    {"size", SetSize},
    {"flex", [](SceneObject& o, const Json& json) { o.GetOrAdd<Rectangle>().flexible = float(json.AsNumber()); }},
    {"part", [](SceneObject& o, const Json& json) { o.GetOrAdd<Fill>().SetAmount(float(json.AsNumber())); }},
    {"pad", SetPadding},
    {"put", SetPut},
    {"row", [](SceneObject& o, const Json& json) { SetRow(o, json); }},
    {"column", SetColumn},
    {"grid", SetGrid},
    {"align", SetAlign},
    {"clip", [](SceneObject& o, const Json& json) { o.GetOrAdd<Clip>().SetEnabled(json.AsBool()); }},
    {"box", SetBox},
    {"icon", [](SceneObject& o, const Json& json) { o.GetOrAdd<Icon>().SetName(json.AsText()); }},
    {"ring", SetRing},
    {"text", [](SceneObject& o, const Json& json) { o.GetOrAdd<Text>().SetText(json.AsText()); }},
    {"font", [](SceneObject& o, const Json& json) { o.GetOrAdd<Text>().SetStyle(json.AsText()); }},
    {"fit", [](SceneObject& o, const Json& json) { o.GetOrAdd<Text>().SetSmallestSize(float(json.AsNumber())); }},
    {"wrap", [](SceneObject& o, const Json& json) { o.GetOrAdd<Text>().SetWraps(json.AsBool()); }},
};

} // namespace

void RegisterInterface() {
    RegisterScene();
    RegisterDevice();
    for (const auto& [key, set] : Keys)
        ObjectKeys::Register(key, [set = set](SceneObject& object, const Json& value) {
            object.GetOrAdd<Rectangle>(); // other components of the file may refer to it
            set(object, value);
        });
    ObjectKeys::Register("at", SetAt, Json::Kind::Text);
    // Whole and broken numbers are different kinds of JSON value; both are registered so that 90
    // and 22.5 work alike.
    for (const Json::Kind number : {Json::Kind::Integer, Json::Kind::Number})
        ObjectKeys::Register("turn", SetTurn, number);
    Class::Register<Rectangle, Canvas, CanvasGroup, Clip, Fill, Row, Grid, Shape, Icon, Text, Button, Toggle,
                    ToggleGroup, Slider, InputField, ScrollView>();
    Operations::Register("SetOn", &Toggle::SetOn);
}

} // namespace Engine
