// The base of everything on the interface that can be pressed, and the simplest of them, the button.
#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Pointers.h"
#include "engine/scene/Operations.h"

namespace Engine {

class Selectable : public InterfaceComponent, public PointerListener {
public:
    enum class State { Normal, Highlighted, Pressed, Selected, Disabled };

    Selectable() : PointerListener(PointerKind::Press | PointerKind::Click | PointerKind::Hover) {}

    // Whether it can be used: by its own switch, and by that of all groups around it.
    bool IsInteractable() const;
    void SetInteractable(bool interactable);
    State GetState() const { return state; }
    // The selected one is the one that was touched last, as long as it can be used. There is one at most.
    static Selectable* Selected();
    static void Select(Selectable* selectable);

    // Told when it changes, and once when the control is enabled: first whether it can be used, then whether it is
    // pressed.
    BoundEvent<bool> OnInteractableChanged, OnPressChanged;
    BoundEvent<> OnInteractabled, OnNonInteractabled, OnPressed, OnReleased;
    // The player clicked it while it can't be used.
    BoundEvent<> OnClickNonInteractable;

    void OnPointerDown(const Touch& event) override;
    void OnPointerUp(const Touch& event) override;
    void OnPointerEnter(const Touch& event) override;
    void OnPointerExit(const Touch& event) override;

    static void Describe(Description<Selectable>& d);

protected:
    explicit Selectable(uint8_t kinds) : PointerListener(kinds) {}

    // Called for each change of the state, and once when it is enabled. Derived classes show it.
    virtual void OnTransition(State) {}

    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override { UpdateState(); } // groups can change at any time

private:
    void UpdateState();
    void FindGroups() const;

    bool isInteractable = true;
    bool isPressed = false, isUnderPointer = false;
    bool isShown = false; // the state was told since it is enabled
    State state = State::Normal;
    mutable std::vector<const class CanvasGroup*> groups; // around it, as long as the tree stays the same
    mutable uint64_t treeChanges = 0;
};

class Button : public Selectable {
public:
    BoundEvent<> OnClick;
    // For what costs something: whoever taps twice within half a second means it once.
    bool restsAfterClick = false;

    void OnPointerClick(const Touch& event) override;
    static void Describe(Description<Button>& d);

private:
    double clickTime = -1;
};

} // namespace Engine
