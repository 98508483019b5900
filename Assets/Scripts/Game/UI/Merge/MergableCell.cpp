#include "Game/UI/Merge/MergableCell.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

namespace Game::UI {

using namespace Engine;
using Korvane::Helpers::Show;

void MergableCell::OnCreate() {
    Set(nullptr, 0, false, false, false, false);
    Hint(false);
    Glow(false);
    Show(flash, false);
}

void MergableCell::Set(Controller::MergableController* newItem) {
    if (item)
        item->State().OnChanged.RemoveListeners(this);
    item = newItem;
    if (item)
        item->State().OnChanged.AddListener(this, &MergableCell::Redraw);
    Redraw();
}

void MergableCell::Redraw() {
    if (!item) {
        Set(nullptr, 0, false, false, false, false);
        return;
    }
    const Data::MergableState& state = item->State();
    Set(&item->Kind(), state.Level(), false, state.Sticky(), state.Selected(), state.Quested());
}

void MergableCell::Set(const Data::MergableId* kind, int level, bool label, bool sticky, bool selected, bool quested) {
    const std::string picture = kind ? kind->Get(level) : "";
    icon->Object().SetActive(!picture.empty());
    if (!picture.empty())
        icon->SetName(picture);
    icon->grey = sticky ? 1 : 0;
    icon->SetAlpha(sticky ? 0.7f : 1);
    if (levelLabel) {
        levelLabel->Object().SetActive(label);
        levelLabel->SetText(std::to_string(level));
    }
    Show(card, kind && !sticky);
    Show(sticker, sticky);
    Show(selector, selected);
    Show(quest, quested);
}

void MergableCell::OnPointerClick(const Touch& touch) {
    if (!touch.isDragging)
        OnClick(this);
}

void MergableCell::Select() {
    item->State().SetSelected(true);
    Punch();
}

void MergableCell::Unselect() {
    if (item)
        item->State().SetSelected(false);
}

void MergableCell::Hint(bool on) {
    Show(hint, on);
}

void MergableCell::Glow(bool on) {
    Show(glow, on);
}

void MergableCell::Enable(bool on) {
    Object().Get<CanvasGroup>()->blocksTouches = on; // its pictures take touches, too
}

void MergableCell::Overlay(bool on) {
    if (!on) {
        if (overlayCanvas)
            overlayCanvas->Destroy();
        overlayCanvas = nullptr;
        return;
    }
    if (const Canvas* const above = Object().GetInParents<Canvas>()) {
        overlayCanvas = &movable->Object().Add<Canvas>();
        overlayCanvas->overridesSorting = true;
        overlayCanvas->sortingOrder = above->Order() + 1;
        overlayCanvas->takesTouches = false;
    }
}

void MergableCell::MoveTo(Vector2 screenPosition) {
    movable->SetScreenPosition(screenPosition);
}

void MergableCell::Reset() {
    movable->anchoredPosition = {};
}

void MergableCell::Punch() {
    StandStill();
    Tween::Punch(&movable->Object(), &SceneObject::LocalScale, &SceneObject::SetLocalScale, {-0.15f, -0.15f, 0}, 1, 4,
                 1.5f);
}

void MergableCell::Pulsate(double seconds) {
    StandStill();
    SceneObject& moved = movable->Object();
    Tween beat = Tween::Sequence(&moved);
    for (const float size : {1.3f, 1.f, 1.3f, 1.f})
        beat.Append(Tween::Scale(moved, {size, size, 1}, 0.5));
    beat.AppendInterval(1).SetLoops(int(seconds / 3));
}

void MergableCell::StandStill() {
    Tween::KillAll(&movable->Object());
    movable->Object().SetLocalScale({1, 1, 1});
}

void MergableCell::Flash() {
    Punch();
    Show(flash, false);
    Show(flash, true);
}

void MergableCell::Describe(Description<MergableCell>& d) {
    d.Bases<Component>();
    d.Authored<&MergableCell::movable, &MergableCell::icon, &MergableCell::levelLabel, &MergableCell::card,
               &MergableCell::hint, &MergableCell::glow, &MergableCell::quest, &MergableCell::selector,
               &MergableCell::sticker, &MergableCell::flash>();
}

} // namespace Game::UI
