// A glove that points at something, with light around it. It is made under what it points at.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Engine {
class Canvas;
class Rectangle;
} // namespace Engine

namespace Game::UI::Tutorial {

class Finger final : public Engine::Component {
public:
    Finger& HideFinger();
    // Clockwise, from pointing up.
    Finger& Rotate(float degrees);
    // Puts the fingertip at a point of what it points at: (0, 0) is the lower left corner, (1, 1) the upper right one.
    Finger& Anhor(Engine::Vector2 point);
    // Whether it is drawn before everything else in its window.
    Finger& PinTop(bool onTop);
    void Dispose();

    static void Describe(Engine::Description<Finger>& d);

protected:
    void OnStart() override;

private:
    void Beckon();
    void CloseIn(Engine::Rectangle& ring);

    Engine::Ref<Engine::SceneObject> finger;
    Engine::Ref<Engine::SceneObject> light; // closes in around the target, then breathes; may be left out
    float wait = 0;                         // seconds before it does: until then the player sees what else is new
    // What it lights up in the scene grows with the screen's height. The light was drawn for one of so many units;
    // 0 on the interface.
    float sceneHeight = 0;
    Engine::Ref<Engine::Canvas> canvas;
};

} // namespace Game::UI::Tutorial
