// A panel that covers a part of the scene: the camera's picture moves into what is left of the screen, and returns when
// the panel is switched off.
#pragma once

#include "engine/canvas/Rectangle.h"
#include "engine/scene/References.h"

namespace Engine {
class Camera;
}

namespace Core {

class ObscureRect : public Engine::InterfaceComponent {
public:
    static void Describe(Engine::Description<ObscureRect>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Apply();

    Engine::Padding offset;                                        // how much more than the panel counts as covered
    bool left = false, right = false, bottom = false, top = false; // the sides of the screen that it covers
    Engine::Ref<Engine::Camera> camera;
    Engine::Rect initialViewport;
};

} // namespace Core
