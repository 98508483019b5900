// Where an object of the interface stands: a rectangle within its parent's. Lengths are in units, of which a phone is
// 540 wide; x runs right and y runs down, so "min" is the upper left corner.
#pragma once

#include "engine/canvas/Batch.h"
#include "engine/scene/Component.h"

namespace Engine {

// Room kept free inside the edges, for texts and for the children of groups.
struct Padding {
    float left = 0, top = 0, right = 0, bottom = 0;

    bool operator==(const Padding&) const = default;
};
Json WriteValue(const Padding& padding);
void ReadValue(Padding& padding, const Json& json);

// Where something shorter stands within something longer.
enum class Alignment { Start, Center, End };
float Offset(Alignment alignment, float room);

enum class Axis { X, Y };
constexpr float& Along(Vector2& v, Axis axis) {
    return axis == Axis::X ? v.x : v.y;
}
constexpr float Along(const Vector2& v, Axis axis) {
    return axis == Axis::X ? v.x : v.y;
}

// The object's own scale and its turn about z, clockwise, count too; its position doesn't.
class Rectangle final : public Component {
public:
    // The anchors are parts of the parent's size: each edge keeps its distance to its anchor when the parent changes.
    Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f};
    // The point that it turns and grows about, as a part of its own size. Writing it alone moves the rectangle.
    Vector2 pivot{0.5f, 0.5f};
    Vector2 anchoredPosition; // of the pivot, from the same point between the anchors
    Vector2 sizeDelta;        // how much larger it is than the room between the anchors

    // What it wants of the group it stands in; below 0 it is the size of its content.
    Vector2 preferred{-1, -1};
    float flexible = 0;     // its share of the room that a row or column has left
    bool isFree = false;    // the group leaves it where its anchors put it
    bool fitsWidth = false; // a free one takes the size of its content
    bool fitsHeight = false;

    // How its content stands within it: a text, or the children of a group.
    Padding padding;
    Alignment horizontal = Alignment::Center, vertical = Alignment::Center;

    Vector2 OffsetMin() const { return anchoredPosition - sizeDelta * pivot; }
    Vector2 OffsetMax() const { return anchoredPosition + sizeDelta * (Vector2{1, 1} - pivot); }
    void SetOffsets(Vector2 offsetMin, Vector2 offsetMax);
    void SetOffsetMin(Vector2 offset) { SetOffsets(offset, OffsetMax()); }
    void SetOffsetMax(Vector2 offset) { SetOffsets(OffsetMin(), offset); }

    // The rectangle of the object above; none for the topmost, which stands on the screen.
    Rectangle* Parent() const;
    // Right at any moment. What depends on contents follows with the next layout, or Interface::LayOut().
    Vector2 Size() const;
    void SetSize(Vector2 size);
    // How large it wanted to be in the last layout: by `preferred` or else by its content.
    Vector2 WantedSize() const { return wantedSize; }
    // Makes it that long along the axis, beginning there within its parent.
    void Place(Axis axis, float start, float length);

    // From its own units, counted from its upper left corner, to the parent's or to pixels of the screen.
    Placement ToParent() const { return ToParent(ParentSize()); }
    Placement ToScreen() const;
    // The upright rectangle around it, in pixels.
    Rect ScreenBounds() const { return ToScreen().Bounds(Inner()); }
    // The pivot in pixels of the screen.
    Vector2 ScreenPosition() const;
    void SetScreenPosition(Vector2 pixels);
    Rect Inner() const { return {0, 0, Size().x, Size().y}; }

    // After a layout that changed the size.
    Event<> OnResize;

    static void Describe(Description<Rectangle>& d);

private:
    friend class Interface;
    Vector2 ParentSize() const;
    Placement ToParent(Vector2 parentSize) const;

    Vector2 laidOutSize{-1, -1}, wantedSize;
};

// A component that stands on an object of the interface and tells it what it adds.
class InterfaceComponent : public Component {
public:
    // The rectangle of the object, added when it has none.
    Rectangle& Area() const;
    // Called for every active component, parents first, whenever the interface is laid out, drawn or touched.
    virtual void Join(struct Element&) {}

    static void Describe(Description<InterfaceComponent>& d);

protected:
    void OnCreate() override; // an object without a rectangle gets one

private:
    mutable Rectangle* area = nullptr;
};

} // namespace Engine
