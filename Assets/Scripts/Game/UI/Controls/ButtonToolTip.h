// Tells the player why a button can't be used, when it is tapped all the same. Buttons with a price know the reason
// themselves; it takes the place of the tip's own text.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Tween.h"

namespace Engine {
class CanvasGroup;
class Rectangle;
} // namespace Engine

namespace Game::UI {

class ButtonToolTip : public Engine::Component {
public:
    // Fades the tip in and out again. Does nothing while that goes on, and when there is no reason to tell.
    void OnClick();

    static void Describe(Engine::Description<ButtonToolTip>& d);

protected:
    void OnStart() override;

private:
    // Where it was authored, moved as far as it would leave the screen there.
    void Place(Engine::Rectangle& tip) const;

    Engine::Ref<Engine::CanvasGroup> toolTip;
    float fadeDuration = 1; // seconds
    Engine::Vector2 place;  // of the tip, as authored
    Engine::Tween tween;
};

} // namespace Game::UI
