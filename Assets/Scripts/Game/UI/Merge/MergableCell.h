// A cell of the merge board, and what lies in it. The recipe window shows such cells too, without anything real in
// them.
#pragma once

#include "Game/Controller/Merge/MergablesManager.h"
#include "engine/canvas/Pointers.h"
#include "engine/scene/References.h"

namespace Engine {
class Canvas;
class Icon;
class Rectangle;
class Text;
} // namespace Engine

namespace Game::UI {

class MergableCell final : public Engine::Component, public Engine::PointerListener {
public:
    MergableCell() : PointerListener(Engine::PointerKind::Click) {}

    void Init(Engine::Vector2Int cellPosition) { position = cellPosition; }
    Engine::Vector2Int Position() const { return position; }
    Controller::MergableController* Item() const { return item.Get(); }
    // Whether the player can take its item somewhere else.
    bool CanMove() const { return item && item->IsFree(); }
    Engine::Event<MergableCell*> OnClick;

    // None empties it.
    void Set(Controller::MergableController* newItem);
    // Without a kind it is drawn empty. With the label one reads the level.
    void Set(const Data::MergableId* kind, int level, bool label, bool sticky, bool selected, bool quested);

    void Select();
    void Unselect();
    // Something could be dropped here; would be, if the finger let go.
    void Hint(bool on);
    void Glow(bool on);
    // Whether it can be tapped and dropped on.
    void Enable(bool on);

    // While its item follows a finger, that is drawn before all other cells.
    void Overlay(bool on);
    void MoveTo(Engine::Vector2 screenPosition);
    void Reset();
    void Punch();
    // Calls for the player's eye, three seconds at a time.
    void Pulsate(double seconds);
    // Something was merged here.
    void Flash();

    void OnPointerClick(const Engine::Touch& touch) override;

    // "movable" and "icon" are needed, and a CanvasGroup beside it; the others may be left out. "card": lies below what
    // the player can move.
    static void Describe(Engine::Description<MergableCell>& d);

protected:
    void OnCreate() override;

private:
    void Redraw();
    void StandStill();

    Engine::Ref<Engine::Rectangle> movable;
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Text> levelLabel;
    Engine::Ref<Engine::SceneObject> card, hint, glow, quest, selector, sticker, flash;

    Engine::Ref<Controller::MergableController> item;
    Engine::Vector2Int position;
    Engine::Ref<Engine::Canvas> overlayCanvas;
};

} // namespace Game::UI
