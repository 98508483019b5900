/*
 * Places the boxes of floors and obstacles in the world and enters each area with the current
 * Navigation while it is enabled; coming and going both outdate the mesh.
 */
#include "engine/navigation/NavArea.h"

#include "engine/navigation/Navigation.h"
#include "engine/runtime/ValueTypes.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

std::vector<NavBox> NavArea::BoxesInWorld() const {
    const Transform& place = Object().World();
    // Of the object's rotation only the angle about the vertical counts: an object turned by 90
    // degrees makes 120 of a box's 30.
    const float turn = place.rotation.Angles().y;
    std::vector<NavBox> placed = boxes;
    for (NavBox& box : placed)
        box = {place.Point(box.center), place.scale * box.size, turn + box.turn};
    return placed;
}

void NavArea::OnEnable() {
    navigation = &Navigation::Current();
    navigation->Add(*this);
}

void NavArea::OnDisable() {
    if (navigation)
        navigation->Remove(*this);
}

void NavBox::Describe(Description<NavBox>& d) {
    d.Authored<&NavBox::center, &NavBox::size, &NavBox::turn>();
}

void NavArea::Describe(Description<NavArea>& d) {
    d.Bases<Component>();
    d.Authored<&NavArea::boxes>();
}
void NavSurface::Describe(Description<NavSurface>& d) {
    d.Bases<NavArea>();
}
void NavObstacle::Describe(Description<NavObstacle>& d) {
    d.Bases<NavArea>();
}

} // namespace Engine
