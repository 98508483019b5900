// The interface as a whole: lays out every canvas of the open scenes, puts what they show into one batch, and finds
// what a finger touches. It works the same without a display.
#pragma once

#include "engine/canvas/Rectangle.h"

#include <vector>

namespace Engine {

class Canvas;
class Graphic;
class InterfaceComponent;
class LayoutGroup;

// What the components of an object say about it, and those above it.
struct Joined {
    LayoutGroup* group = nullptr;
    Graphic *first = nullptr, *last = nullptr; // what it shows, in the order of its components

    int order = 0; // the highest covers the others
    float alpha = 1;
    bool isTested = false;          // the canvas listens to touches
    bool takesTouches = false;      // also where it shows nothing
    bool blocksTouches = true;      // no group lets them through
    SceneObject* touched = nullptr; // what they touch instead of it, when a group absorbs them
    bool clips = false;             // cuts off what sticks out
    bool ignoresClips = false;      // of the ones above
};

// An active object of the interface.
struct Element : Joined {
    Rectangle* rectangle = nullptr;
    int parent = -1, end = 0;        // index of the element above, and behind the last one below
    size_t firstPart = 0, parts = 0; // its components among all that take part

    Vector2 wants, size;    // in units
    Placement toScreen;     // to pixels
    bool isClipped = false; // by itself or one above
    Rect clip;              // in pixels, when it is
};

class Interface : public Trackable {
public:
    Interface();
    static Interface& Current();

    // How many pixels a unit has: the screen is 540 units wide, or more where it isn't as high as a phone.
    float PixelsPerUnit() const { return pixels; }
    // Of the whole screen, in units.
    Vector2 Size() const { return size; }

    // How large a rectangle is, and where it stands on the screen: from its units to pixels.
    struct Spot {
        Vector2 size;
        Placement toScreen;
    };
    Spot SpotOf(const Rectangle* rectangle) const; // none is the whole screen

    // Settles all sizes and places. Happens by itself every frame; call it when they are needed earlier.
    void LayOut();
    // Everything that is to be seen, from back to front.
    const Batch& Draw();
    // The topmost object that takes touches at that point of the screen, in pixels; none where the world shows.
    SceneObject* At(Vector2 point);

private:
    friend class Canvas;
    void Measure();
    void Gather();
    void FindElements();
    void FindElements(const SceneObject& object, int parent);
    void Settle(Axis axis);
    void Locate();
    void Sort();

    float pixels = 1;
    Vector2 size;
    std::vector<Canvas*> canvases;          // the active ones
    std::vector<Element> elements;          // parents before children
    std::vector<InterfaceComponent*> parts; // of the elements, in their order
    uint64_t treeChanges = 0;               // when they were found; 0 when a canvas has come or gone since
    std::vector<int> order;                 // their indices from back to front
    Batch batch;
};

} // namespace Engine
