// A card with two sides that flips over.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class CanvasGroup;
class Rectangle;
} // namespace Engine

namespace Game::UI {

class ProfileCardUI final : public Engine::Component {
public:
    // Whether the front is to be seen.
    bool IsPresented() const { return isPresented; }
    void SetPresented(bool presented, bool animated);
    void SwitchPresented() { SetPresented(!isPresented, true); }

    // "baseRect": the frame, which gets narrow on the way and may be left out; "backRect", "backGroup", "frontRect",
    // "frontGroup"; "flipDuration" in seconds; "isPresented" at first.
    static void Describe(Engine::Description<ProfileCardUI>& d);

protected:
    void OnStart() override;

private:
    // 0 shows the back, 1 the front.
    void Turn(float t);

    float flipDuration = 0.125f;
    Engine::Ref<Engine::Rectangle> baseRect, backRect, frontRect;
    Engine::Ref<Engine::CanvasGroup> backGroup, frontGroup;
    bool isPresented = false;
    float lastAnimatedT = 0;
};

} // namespace Game::UI
