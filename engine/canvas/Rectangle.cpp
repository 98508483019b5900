#include "engine/canvas/Rectangle.h"

#include "engine/canvas/Interface.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

float Offset(Alignment alignment, float room) {
    return alignment == Alignment::Center ? room / 2 : alignment == Alignment::End ? room : 0;
}

void Rectangle::SetOffsets(Vector2 offsetMin, Vector2 offsetMax) {
    sizeDelta = offsetMax - offsetMin;
    anchoredPosition = offsetMin + sizeDelta * pivot;
}

Vector2 Rectangle::ParentSize() const {
    const Rectangle* parent = Parent();
    return parent ? parent->Size() : Interface::Current().Size();
}

Vector2 Rectangle::Size() const {
    return anchorMax == anchorMin ? sizeDelta : ParentSize() * (anchorMax - anchorMin) + sizeDelta;
}

void Rectangle::SetSize(Vector2 size) {
    sizeDelta = size - ParentSize() * (anchorMax - anchorMin);
}

void Rectangle::Place(Axis axis, float start, float length) {
    Along(anchorMin, axis) = Along(anchorMax, axis) = 0;
    Along(sizeDelta, axis) = length;
    Along(anchoredPosition, axis) = start + length * Along(pivot, axis);
}

Placement Rectangle::ToParent(Vector2 parentSize) const {
    const Vector2 between = anchorMax - anchorMin;
    const Vector2 size = parentSize * between + sizeDelta;
    const Transform& turned = Object().Local(); // the object's own scale and turn, about the pivot
    Placement place{{turned.scale.x, 0}, {0, turned.scale.y}, {}};
    if (turned.rotation != Quaternion()) {
        const Vector3 right = turned.Vector({1, 0, 0}), down = turned.Vector({0, 1, 0});
        place = {{right.x, right.y}, {down.x, down.y}, {}};
    }
    place.origin = parentSize * (anchorMin + between * pivot) + anchoredPosition - place.Direction(size * pivot);
    return place;
}

Placement Rectangle::ToScreen() const {
    return Interface::Current().SpotOf(this).toScreen;
}

Vector2 Rectangle::ScreenPosition() const {
    return ToScreen() * (Size() * pivot);
}

void Rectangle::SetScreenPosition(Vector2 place) {
    const auto [room, toScreen] = Interface::Current().SpotOf(Parent());
    anchoredPosition = toScreen.Inverse() * place - room * (anchorMin + (anchorMax - anchorMin) * pivot);
}

Rectangle* Rectangle::Parent() const {
    const SceneObject* above = Object().Parent();
    return above ? above->Get<Rectangle>() : nullptr;
}

Rectangle& InterfaceComponent::Area() const {
    if (!area)
        area = &Object().GetOrAdd<Rectangle>();
    return *area;
}

Json WriteValue(const Padding& padding) {
    return Json::List{padding.left, padding.top, padding.right, padding.bottom};
}

void ReadValue(Padding& padding, const Json& json) {
    const Json::List& sides = json.Items();
    if (sides.size() != 4)
        throw std::invalid_argument("Padding is a list of left, top, right and bottom.");
    padding = {float(sides[0].AsNumber()), float(sides[1].AsNumber()), float(sides[2].AsNumber()),
               float(sides[3].AsNumber())};
}

void Rectangle::Describe(Description<Rectangle>& d) {
    d.Bases<Component>();
    d.Authored<&Rectangle::anchorMin, &Rectangle::anchorMax, &Rectangle::pivot, &Rectangle::anchoredPosition,
               &Rectangle::sizeDelta, &Rectangle::preferred, &Rectangle::flexible, &Rectangle::isFree,
               &Rectangle::fitsWidth, &Rectangle::fitsHeight, &Rectangle::padding, &Rectangle::horizontal,
               &Rectangle::vertical>();
}

void InterfaceComponent::OnCreate() {
    Area();
}

void InterfaceComponent::Describe(Description<InterfaceComponent>& d) {
    d.Bases<Component>();
}

} // namespace Engine
