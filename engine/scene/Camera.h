// Where the scene is looked at from. It has no perspective, and always the same direction; what it stands on is the
// middle of the picture.
#pragma once

#include "engine/scene/CameraView.h"
#include "engine/scene/Component.h"

namespace Engine {

class Camera : public Component {
public:
    float size = 11; // half the height of the picture, in metres

    // For a picture of so many pixels.
    CameraView View(Vector2 pixels) const;

    static void Describe(Description<Camera>& d);

protected:
    void OnCreate() override;
};

} // namespace Engine
