/*
 * Carries what canvases, groups and clips say over into the elements of the interface. Each Join()
 * changes the element it is given in place, so what already stands there, such as alpha or order,
 * counts as inherited unless the component overrides it. An enabled canvas is also listed in the
 * current Interface, and takes itself off that list when it is disabled.
 */
#include "engine/canvas/Canvas.h"

#include "engine/canvas/Interface.h"
#include "engine/runtime/Program.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// Begins at the parent, so that a canvas does not find itself.
Canvas* Canvas::Above() const {
    const SceneObject* parent = Object().Parent();
    return parent ? parent->GetInParents<Canvas>() : nullptr;
}

// Climbs from canvas to canvas until one overrides the sorting or has none above it.
int Canvas::Order() const {
    const Canvas* above = overridesSorting ? nullptr : Above();
    return above ? above->Order() : sortingOrder;
}

void Canvas::OnEnable() {
    interface = &Interface::Current();
    interface->canvases.push_back(this);
    interface->treeChanges = 0;
}

void Canvas::OnDisable() {
    if (!interface) // it may end before the scenes do
        return;
    std::erase(interface->canvases, this);
    interface->treeChanges = 0;
}

// A canvas within another that does not override the sorting leaves the order that the element
// already has.
void Canvas::Join(Element& element) {
    if (overridesSorting || element.parent < 0)
        element.order = sortingOrder;
    element.isTested = takesTouches;
    element.ignoresClips = ignoresClips;
}

// The inherited values must be reset before the group's own are applied. An alpha of 0.5 within
// 0.5 gives 0.25, but 0.5 if the parents are ignored. An object already entered in `touched` stays
// there.
void CanvasGroup::Join(Element& element) {
    if (ignoresParents)
        element.alpha = 1, element.blocksTouches = true;
    element.alpha *= alpha;
    element.blocksTouches &= blocksTouches;
    if (absorbsTouches && !element.touched)
        element.touched = &Object();
}

void Clip::Join(Element& element) {
    element.clips = true;
}

void Canvas::Describe(Description<Canvas>& d) {
    d.Bases<InterfaceComponent>();
    d.Authored<&Canvas::overridesSorting, &Canvas::sortingOrder, &Canvas::takesTouches, &Canvas::ignoresClips>();
}

void CanvasGroup::Describe(Description<CanvasGroup>& d) {
    d.Bases<InterfaceComponent>();
    d.Authored<&CanvasGroup::alpha, &CanvasGroup::isInteractable, &CanvasGroup::blocksTouches,
               &CanvasGroup::ignoresParents>();
}

void Clip::Describe(Description<Clip>& d) {
    d.Bases<InterfaceComponent>();
}

} // namespace Engine
