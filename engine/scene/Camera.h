// Where the scene is looked at from. It has no perspective, and always the same direction; what it stands on is the
// middle of the picture.
#pragma once

#include "engine/scene/CameraView.h"
#include "engine/scene/Component.h"

namespace Engine {

class Camera final : public Component {
public:
    float size = 11; // half the height of the picture, in metres
    // The part of the screen that the picture fills, in pixels; all of it as long as this is empty. The scene goes on
    // around it.
    Rect viewport;

    // For a screen of so many pixels.
    CameraView View(Vector2 pixels) const;
    Rect Picture(Vector2 pixels) const;
    // Width by height of the picture.
    float Aspect(Vector2 pixels) const { return Picture(pixels).width / Picture(pixels).height; }

    static void Describe(Description<Camera>& d);

protected:
    void OnCreate() override;
};

} // namespace Engine
