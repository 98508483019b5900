// What makes an object a window: it stands on the topmost object of the window's template, beside the canvas.
//
// A window is made by ModalsController::Show. It enters the stack when it starts, before its first frame, and leaves it
// when it is destroyed.
#pragma once

#include "engine/runtime/Scope.h"
#include "engine/runtime/Task.h"
#include "engine/scene/Operations.h"

#include <optional>

namespace Core {

class ModalsController;

class CanvasModal : public Engine::Component {
public:
    // Whether another window covers it: told at first and whenever that changes.
    Engine::BoundEvent<bool> OnObscured;
    Engine::BoundEvent<> OnWillHide;
    // It is gone. The window below is uncovered already.
    Engine::BoundEvent<> OnHidden;

    // While it is open, showing this kind of window again gives this one.
    bool IsReusable() const { return isReusable; }
    bool IsHideable() const { return isHideable; }
    void SetHideable(bool hideable) { isHideable = hideable; }
    bool WasObscured() const { return wasObscured.value_or(false); }
    int DrawOrder() const;
    // What lessons lay over the screen, and over any window.
    bool KeepsDrawOrder() const { return globalDrawOrder; }
    // Whether fingers reach what is on it. They never reach what lies behind. That needs a canvas group on its object.
    // A window that goes takes no more touches.
    bool IsInteractable() const;
    void SetInteractable(bool interactable);

    // Takes no more touches, shows how it goes, then destroys itself. Does nothing while it isn't hideable.
    void Hide();
    // Destroys it at once, whether it is hideable or not.
    void HideInstant();
    // The same after so many seconds of real time.
    void HideInstant(float delay) { HideAfter(delay).Forget(); }

    static void Describe(Engine::Description<CanvasModal>& d);

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    friend class ModalsController;
    void SetDrawOrder(int order);
    void OnStackChanged();
    Engine::Task<> HideAfter(double seconds);

    bool isReusable = false, isHideable = true;
    bool globalDrawOrder = false; // keeps the order that its canvas was given in the file
    bool isHiding = false;
    std::optional<bool> wasObscured;
    Engine::Ref<ModalsController> controller;
    std::shared_ptr<Engine::Scope> scope; // what the window's components are injected from
};

} // namespace Core
