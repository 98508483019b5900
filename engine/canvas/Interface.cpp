/*
 * Turns the tree of scene objects into a flat list of elements and uses it to lay them out, draw
 * them and find what lies under a finger. Parents stand before their children in that list, so a
 * forward pass hands things down and a backward pass collects them. LayOut gathers and then
 * settles sizes, widths first; Draw and At gather again, since the tree may have changed in
 * between, then locate the elements on the screen and sort them. Draw goes through the sorted
 * order forwards and At backwards, so the element drawn last is touched first.
 */
#include "engine/canvas/Interface.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/Look.h"
#include "engine/canvas/Pointers.h"
#include "engine/device/Screen.h"
#include "engine/runtime/Program.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/TreeChanges.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Engine {

namespace {

constexpr Vector2 Phone{540, 960};
constexpr float FarthestShadow = 32; // units that something may show beyond its rectangle

int Depth(const SceneObject* object) {
    int depth = 0;
    while ((object = object->Parent()))
        ++depth;
    return depth;
}

const SceneObject* Above(const SceneObject* object, int levels) {
    for (; levels > 0; --levels)
        object = object->Parent();
    return object;
}

// Whether a stands before b in the tree: above it, or on an earlier branch.
bool StandsBefore(const SceneObject& a, const SceneObject& b) {
    const int depthA = Depth(&a), depthB = Depth(&b);
    const SceneObject *branchA = Above(&a, depthA - depthB), *branchB = Above(&b, depthB - depthA);
    // On one branch the object higher up comes first; otherwise both climb until they share a
    // parent, and their places among its children decide.
    if (branchA == branchB)
        return depthA < depthB;
    while (branchA->Parent() != branchB->Parent())
        branchA = branchA->Parent(), branchB = branchB->Parent();
    return branchA->SiblingIndex() < branchB->SiblingIndex();
}

Rect Common(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.0f, std::min(a.Max().x, b.Max().x) - x),
            std::max(0.0f, std::min(a.Max().y, b.Max().y) - y)};
}

} // namespace

Interface::Interface() {
    Program::Part<Screen>().OnChanged.AddListener(this, &Interface::Measure);
    Measure();
    FrameLoop::Current().On(Phase::Layout).AddListener(this, &Interface::LayOut);
    Pointers::Current(); // from now on somebody listens to fingers
}

Interface& Interface::Current() {
    return Program::Part<Interface>();
}

void Interface::Measure() {
    const Vector2 screen = Program::Part<Screen>().Size();
    // The tighter axis sets the scale, so 540 by 960 units fit on any screen. One of 1080 by 2400
    // has 2 pixels to a unit and measures 540 by 1200 units.
    pixels = std::min(screen.x / Phone.x, screen.y / Phone.y);
    size = screen / pixels;
}

// The tree is searched only when it has changed. What its components say of an element can be another each time.
void Interface::Gather() {
    if (treeChanges != TreeChanges::Count())
        FindElements();
    for (Element& element : elements) {
        // Wipes what the parts said last time but keeps the element's place in the tree. What is
        // inherited comes next and the parts join last, so that they can override it.
        static_cast<Joined&>(element) = {};
        element.size = {};
        if (element.parent >= 0) {
            const Element& above = elements[size_t(element.parent)];
            element.order = above.order, element.alpha = above.alpha;
            element.isTested = above.isTested, element.blocksTouches = above.blocksTouches;
            element.touched = above.touched;
        }
        for (size_t i = 0; i < element.parts; ++i)
            parts[element.firstPart + i]->Join(element);
    }
}

void Interface::FindElements() {
    treeChanges = TreeChanges::Count();
    elements.clear();
    parts.clear();
    std::vector<Canvas*> roots;
    std::ranges::copy_if(canvases, std::back_inserter(roots),
                         [](const Canvas* canvas) { return !canvas->Above() && !canvas->Object().IsDestroyed(); });
    std::ranges::stable_sort(roots,
                             [](const Canvas* a, const Canvas* b) { return StandsBefore(a->Object(), b->Object()); });
    for (const Canvas* root : roots)
        FindElements(root->Object(), -1);
}

void Interface::FindElements(const SceneObject& object, int parent) {
    Rectangle* const rectangle = object.IsActive() ? object.Get<Rectangle>() : nullptr;
    if (!rectangle)
        return;
    const size_t index = elements.size();
    Element& element = elements.emplace_back();
    element.rectangle = rectangle, element.parent = parent, element.firstPart = parts.size();
    for (const auto& component : object.Components())
        if (component->IsActive())
            if (auto* const part = component->As<InterfaceComponent>())
                parts.push_back(part);
    element.parts = parts.size() - element.firstPart;
    for (const SceneObject* child : object.Children())
        FindElements(*child, int(index));
    // By index, because adding the children may have moved the elements and left the reference
    // dangling. The end is one past the last descendant: a root with a child, its grandchild and a
    // second child get the ends 4, 3, 3 and 4.
    elements[index].end = int(elements.size());
}

// Settles one axis in two passes: from the leaves up what each element wants, then from the roots
// down what it gets. Heights need the widths of an earlier call, as a graphic is given its
// element's size when asked what it wants.
void Interface::Settle(Axis axis) {
    std::vector<LayoutGroup::Child> children;
    const auto gather = [&](size_t index) {
        children.clear();
        // Jumping to the end of each child skips its descendants, so only direct children are
        // gathered.
        for (size_t i = index + 1; i < size_t(elements[index].end); i = size_t(elements[i].end))
            if (!elements[i].rectangle->isFree)
                children.push_back({elements[i].rectangle, Along(elements[i].wants, axis)});
    };
    for (size_t i = elements.size(); i-- > 0;) {
        Element& element = elements[i];
        float wants = Along(element.rectangle->preferred, axis);
        // A preferred size of 0 or more stands as it is; a negative one asks the graphics and the
        // group, and the largest answer counts.
        if (wants < 0) {
            wants = 0;
            for (Graphic* graphic = element.first; graphic; graphic = graphic->next)
                wants = std::max(wants, graphic->Wants(axis, element.size));
            if (element.group) {
                gather(i);
                wants = std::max(wants, element.group->Wants(axis, element.size, children));
            }
        }
        Along(element.wants, axis) = Along(element.rectangle->wantedSize, axis) = wants;
    }
    for (size_t i = 0; i < elements.size(); i++) {
        Element& element = elements[i];
        Rectangle& rectangle = *element.rectangle;
        const Element* above = element.parent < 0 ? nullptr : &elements[size_t(element.parent)];
        const float room = Along(above ? above->size : Size(), axis);
        const float between = Along(rectangle.anchorMax, axis) - Along(rectangle.anchorMin, axis);
        const bool isPlaced = above && above->group && !rectangle.isFree;
        // Chooses the offset so that the sum below comes out at the wanted size: wanting 120 in a
        // room of 540 with the anchors half of it apart gives -150, and 270 - 150 is 120. Elements
        // arranged by a group are left to it.
        if (!isPlaced && (axis == Axis::X ? rectangle.fitsWidth : rectangle.fitsHeight))
            Along(rectangle.sizeDelta, axis) = Along(element.wants, axis) - room * between;
        Along(element.size, axis) = room * between + Along(rectangle.sizeDelta, axis);
        if (!element.group)
            continue;
        gather(i);
        element.group->Arrange(axis, element.size, children);
    }
}

// Climbs through the parents by itself, without the list of elements, with the same sums as
// Locate; past the root it starts from the whole screen.
Interface::Spot Interface::SpotOf(const Rectangle* rectangle) const {
    if (!rectangle)
        return {size, {{pixels, 0}, {0, pixels}, {}}};
    const Spot above = SpotOf(rectangle->Parent());
    return {above.size * (rectangle->anchorMax - rectangle->anchorMin) + rectangle->sizeDelta,
            above.toScreen * rectangle->ToParent(above.size)};
}

void Interface::Locate() {
    for (Element& element : elements) {
        const Element* above = element.parent < 0 ? nullptr : &elements[size_t(element.parent)];
        const Vector2 room = above ? above->size : Size();
        const Rectangle& rectangle = *element.rectangle;
        element.size = room * (rectangle.anchorMax - rectangle.anchorMin) + rectangle.sizeDelta;
        const Placement onScreen{{pixels, 0}, {0, pixels}, {}};
        element.toScreen = (above ? above->toScreen : onScreen) * rectangle.ToParent(room);
        element.isClipped = above && above->isClipped && !element.ignoresClips;
        if (element.isClipped)
            element.clip = above->clip;
        // The own bounds are cut by the clip that came from above, if any, and the result holds
        // for the element itself as well as for those below.
        if (element.clips) {
            const Rect own = element.toScreen.Bounds({0, 0, element.size.x, element.size.y});
            element.clip = element.isClipped ? Common(element.clip, own) : own;
            element.isClipped = true;
        }
    }
}

void Interface::Sort() {
    // Starts from the order of the tree each time; the stable sort keeps it among equals, and is
    // skipped when nothing is out of place.
    order.resize(elements.size());
    std::iota(order.begin(), order.end(), 0);
    const auto orderOf = [&](int index) { return elements[size_t(index)].order; };
    if (!std::ranges::is_sorted(order, {}, orderOf))
        std::ranges::stable_sort(order, {}, orderOf);
}

void Interface::LayOut() {
    Gather();
    Settle(Axis::X);
    Settle(Axis::Y);
    std::vector<Ref<Rectangle>> resized; // listeners may change the tree
    for (const Element& element : elements)
        if (element.rectangle->laidOutSize != element.size) {
            element.rectangle->laidOutSize = element.size;
            resized.emplace_back(element.rectangle);
        }
    // A rectangle may be gone by its turn through an earlier listener, hence the test.
    for (const Ref<Rectangle>& rectangle : resized)
        if (rectangle)
            rectangle->OnResize.RaiseIsolated();
}

const Batch& Interface::Draw() {
    Program::Part<Look>().atlas.Tidy();
    Gather();
    Locate();
    Sort();
    batch.Clear();
    for (const int index : order) {
        const Element& element = elements[size_t(index)];
        if (!element.first || element.alpha <= 0 || element.size.x <= 0 || element.size.y <= 0)
            continue;
        // Grown on all sides, so that the shadow of something just outside the clip is still
        // drawn.
        const Rect seen{-FarthestShadow, -FarthestShadow, element.size.x + 2 * FarthestShadow,
                        element.size.y + 2 * FarthestShadow};
        if (element.isClipped && !element.toScreen.Bounds(seen).Overlaps(element.clip))
            continue;
        for (Graphic* graphic = element.first; graphic; graphic = graphic->next) {
            Appearance appearance{element.toScreen, element.alpha, graphic->grey,
                                  element.isClipped ? &element.clip : nullptr};
            // Rounds the corner only where the element is neither turned nor scaled along its
            // right axis.
            if (graphic->IsCrisp() && element.toScreen.right == Vector2{pixels, 0})
                appearance.place.origin = {std::round(element.toScreen.origin.x),
                                           std::round(element.toScreen.origin.y)};
            batch.Add(graphic->GetMesh(element.size, pixels), appearance);
        }
    }
    return batch;
}

SceneObject* Interface::At(Vector2 point) {
    Gather();
    Locate();
    Sort();
    for (size_t i = order.size(); i-- > 0;) {
        const Element& element = elements[size_t(order[i])];
        if (!element.isTested || !element.blocksTouches || element.toScreen.IsFlat() ||
            (element.isClipped && !element.clip.Contains(point)))
            continue;
        bool takesTouches = element.takesTouches;
        for (const Graphic* graphic = element.first; graphic; graphic = graphic->next)
            takesTouches |= graphic->takesTouches;
        // The point is brought into the element's own units, so turned elements are tested by
        // their true shape. An object named as touched, by the element's parts or handed down from
        // above, answers in its place.
        if (takesTouches && Rect{0, 0, element.size.x, element.size.y}.Contains(element.toScreen.Inverse() * point))
            return element.touched ? element.touched : &element.rectangle->Object();
    }
    return nullptr;
}

} // namespace Engine
