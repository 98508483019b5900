#include "engine/canvas/Selectable.h"

#include "engine/canvas/Canvas.h"
#include "engine/runtime/Program.h"
#include "engine/scene/SceneObject.h"

#include <utility>

namespace Engine {

namespace {
struct Selection {
    Ref<Selectable> selected;
};
} // namespace

Selectable* Selectable::Selected() {
    return Program::Part<Selection>().selected.Get();
}

void Selectable::Select(Selectable* selectable) {
    const Ref<Selectable> before = std::exchange(Program::Part<Selection>().selected, selectable);
    if (before == selectable)
        return;
    if (before)
        before->UpdateState();
    if (selectable)
        selectable->UpdateState();
}

bool Selectable::IsInteractable() const {
    if (!isInteractable)
        return false;
    for (const CanvasGroup* group : Object().GetAllInParents<CanvasGroup>())
        if (group->IsActive()) {
            if (!group->isInteractable)
                return false;
            if (group->ignoresParents)
                break;
        }
    return true;
}

void Selectable::SetInteractable(bool interactable) {
    isInteractable = interactable;
    UpdateState();
}

void Selectable::OnEnable() {
    isShown = false;
    UpdateState();
}

void Selectable::OnDisable() {
    isPressed = isUnderPointer = false;
    if (Selected() == this)
        Select(nullptr);
}

void Selectable::UpdateState() {
    if (!IsActive())
        return;
    const State now = !IsInteractable()    ? State::Disabled
                      : isPressed          ? State::Pressed
                      : Selected() == this ? State::Selected
                      : isUnderPointer     ? State::Highlighted
                                           : State::Normal;
    if (std::exchange(isShown, true) && now == state)
        return;
    state = now;
    OnTransition(now);
}

void Selectable::OnPointerDown(const Touch&) {
    isPressed = true;
    if (IsInteractable())
        Select(this);
    UpdateState();
}

void Selectable::OnPointerUp(const Touch&) {
    isPressed = false;
    UpdateState();
}

void Selectable::OnPointerEnter(const Touch&) {
    isUnderPointer = true;
    UpdateState();
}

void Selectable::OnPointerExit(const Touch&) {
    isUnderPointer = false;
    UpdateState();
}

void Selectable::Describe(Description<Selectable>& d) {
    d.Bases<InterfaceComponent>();
    d.Authored("isInteractable", &Selectable::isInteractable);
}

void Button::OnPointerClick(const Touch&) {
    if (IsActive() && IsInteractable())
        OnClick();
}

void Button::Describe(Description<Button>& d) {
    d.Bases<Selectable>();
}

} // namespace Engine
