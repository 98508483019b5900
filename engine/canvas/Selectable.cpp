#include "engine/canvas/Selectable.h"

#include "engine/canvas/Canvas.h"
#include "engine/runtime/Program.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/TreeChanges.h"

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
    if (!IsActive() || treeChanges != TreeChanges::Count()) // what is switched off can move about uncounted
        FindGroups();
    for (const CanvasGroup* const group : groups) {
        if (!group->isInteractable)
            return false;
        if (group->ignoresParents)
            break;
    }
    return true;
}

void Selectable::FindGroups() const {
    treeChanges = TreeChanges::Count();
    groups.clear();
    for (const SceneObject* each = &Object(); each; each = each->Parent())
        if (const auto* const group = each->Get<CanvasGroup>(); group && group->IsActive())
            groups.push_back(group);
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
    const bool isFirst = !std::exchange(isShown, true);
    const State before = std::exchange(state, now);
    // A listener may change the state again. Then that change is told in full, and this one ends.
    const auto tell = [&](State kind, bool isKind, auto& changed, auto& on, auto& off) {
        if (state == now && (isFirst || (before == kind) != (now == kind))) {
            changed.RaiseIsolated(isKind);
            (isKind ? on : off).RaiseIsolated();
        }
    };
    if (!isFirst && now == before)
        return;
    tell(State::Disabled, now != State::Disabled, OnInteractableChanged, OnInteractabled, OnNonInteractabled);
    tell(State::Pressed, now == State::Pressed, OnPressChanged, OnPressed, OnReleased);
    if (state == now)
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
    d.Authored<&Selectable::isInteractable>();
    d.Authored("onInteractableChanged", &Selectable::OnInteractableChanged);
    d.Authored("onPressChanged", &Selectable::OnPressChanged);
    d.Authored("onInteractabled", &Selectable::OnInteractabled);
    d.Authored("onNonInteractabled", &Selectable::OnNonInteractabled);
    d.Authored("onPressed", &Selectable::OnPressed);
    d.Authored("onReleased", &Selectable::OnReleased);
    d.Authored("onClickNonInteractable", &Selectable::OnClickNonInteractable);
}

void Button::OnPointerClick(const Touch& event) {
    constexpr double Rest = 0.5; // seconds
    if (!IsActive() || (restsAfterClick && event.time - clickTime < Rest))
        return;
    if (!IsInteractable())
        return OnClickNonInteractable.RaiseIsolated();
    clickTime = event.time;
    OnClick.RaiseIsolated();
}

void Button::Describe(Description<Button>& d) {
    d.Bases<Selectable>();
    d.Authored<&Button::restsAfterClick>();
    d.Authored("onClick", &Button::OnClick);
}

} // namespace Engine
