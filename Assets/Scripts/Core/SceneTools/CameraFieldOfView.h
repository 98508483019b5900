// Lets the camera beside it show as much of the scene on every shape of screen:
//
//     "Camera": {}, "CameraObservableAspect": {}, "CameraFieldOfView": {"constraint": "Fit", "size": 8}
#pragma once

#include "engine/scene/Component.h"

namespace Core {

class CameraFieldOfView final : public Engine::Component {
public:
    // What is as long as the size says: the picture's width, its height, its shorter side or its longer one.
    enum class Constraint { Horizontal, Vertical, Fit, Envelope };

    // Half that length, in metres.
    float Size() const { return size; }
    void SetSize(float newSize);

    static void Describe(Engine::Description<CameraFieldOfView>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Apply();

    Constraint constraint = Constraint::Horizontal;
    float size = 8;
};

} // namespace Core
