// Canvases, groups and clips: what holds for everything below an object of the interface.
#pragma once

#include "engine/canvas/Rectangle.h"

namespace Engine {

// Makes a tree of rectangles part of the interface. One within another can stand before or behind everything else.
class Canvas final : public InterfaceComponent {
public:
    // Draws in its own order instead of that of the canvas above.
    bool overridesSorting = false;
    int sortingOrder = 0; // higher ones cover lower ones; among equals the tree decides
    // Whether touches reach what this canvas shows; canvases within it decide for themselves.
    bool takesTouches = true;
    bool ignoresClips = false; // sticks out of the lists around it

    // The order that counts: its own, or the one it takes over.
    int Order() const;
    Canvas* Above() const;

    void Join(Element& element) override;
    static void Describe(Description<Canvas>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<class Interface> interface;
};

class CanvasGroup final : public InterfaceComponent {
public:
    float alpha = 1;
    bool isInteractable = true; // whether buttons and the like can be used
    bool blocksTouches = true;  // false: touches fall through to what lies behind
    // Touches end here: neither what is in the group gets them nor what lies behind.
    bool absorbsTouches = false;
    bool ignoresParents = false;

    void Join(Element& element) override;
    static void Describe(Description<CanvasGroup>& d);
};

// Hides whatever sticks out of its rectangle, from eyes and from fingers.
class Clip : public InterfaceComponent {
public:
    void Join(Element& element) override;
    static void Describe(Description<Clip>& d);
};

} // namespace Engine
